#pragma once
// Lucky items fall into the song now and then; who catches one scores more for a while, or loses no health.

#include <vector>

#include "game/stage/lucky/LuckyItem.h"

// Makes the items of one kind, and uses them again.
class LuckyItemController : public Component {
 public:
  LuckyItemInfo itemInfo;
  std::vector<Ref<LuckyItem>> luckyItems;
  int generatedCount = 0;

  LuckyItemType ItemType() const { return itemInfo.type; }
  const std::vector<Ref<LuckyItem>>& AllLuckyItems() const { return luckyItems; }
  std::vector<Ref<LuckyItem>> GetLuckyItemActivating() const;
  virtual int GetProbability() const { return itemInfo.probabilityActive; }  // in percent
  bool CanGenerateItem() const;                                              // by its limit and by chance
  void GenerateItem();

  FIELDS(itemInfo)

 private:
  LuckyItem* GetIdleItem() const;
};

// The less health is left, the likelier.
class LuckyStarItemController : public LuckyItemController {
 public:
  int percentHp1 = 50, percentHp2 = 20;  // above the first, above the second, below
  int probability_hp1 = 2, probability_hp2 = 5, probability_hp3 = 10;

  int GetProbability() const override;

  FIELDS_OF(LuckyItemController, percentHp1, percentHp2, probability_hp1, probability_hp2, probability_hp3)
};

class LuckyItemManager : public Component {
 public:
  static inline Ref<LuckyItemManager> ins;

  std::vector<Ref<LuckyItemController>> luckyItemsController;

  void Wake() override { ins = this; }

  void GenerateLuckyItem(LuckyItemType type);         // maybe
  bool HandleTouch(Vec3 point, bool isNoteDownToUp);  // true if it caught one
  LuckyItemController* GetListLuckyItemsByType(LuckyItemType type) const;

  // ---- While caught ones work ----
  float GetScoreBoost() const;
  bool IsNotLoseHpWhenMissNote() const;
  bool IsNotLoseHpWhenTouchWrong() const;

  FIELDS(luckyItemsController)

 private:
  template <class Function>
  void ForEachActivating(Function function) const;
};
