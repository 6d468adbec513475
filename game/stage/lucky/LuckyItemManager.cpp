/*
 * Keeps the power-ups of a song in one pool for each kind, and is where the song asks about them.
 * GenerateLuckyItem finds the pool of a type, lets limit and chance decide, and then readies an
 * item. HandleTouch gives a touch to one item at most. The questions about score and health go
 * through the items that work at that moment, so their answers change by themselves when an item's
 * time is over.
 */
#include "game/stage/lucky/LuckyItemManager.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "game/play/song/GameController.h"

REGISTER(LuckyItemController);
REGISTER(LuckyStarItemController);
REGISTER(LuckyItemManager);

// ---- Items of one kind -------------------------------------------------------------------------------

std::vector<Ref<LuckyItem>> LuckyItemController::GetLuckyItemActivating() const {
  std::vector<Ref<LuckyItem>> activating;
  for (const Ref<LuckyItem>& item : luckyItems)
    if (item && item->IsActivating()) activating.push_back(item);
  return activating;
}

bool LuckyItemController::CanGenerateItem() const {
  // The limit counts every item readied so far, whether new or used again, caught or lost.
  const bool isAllowed = itemInfo.numberItemMax == -1 || generatedCount < itemInfo.numberItemMax;
  // Each call draws anew, so two calls in a row may differ.
  return isAllowed && Random::Int(0, 100) < GetProbability();
}

LuckyItem* LuckyItemController::GetIdleItem() const {
  // Asks `isActivated` and not IsActivating: an item whose time is up stays taken until its Frame
  // has finished it.
  for (const Ref<LuckyItem>& item : luckyItems)
    if (item && !item->IsStarted() && !item->isActivated) return item.Get();
  return nullptr;
}

void LuckyItemController::GenerateItem() {
  LuckyItem* item = GetIdleItem();
  if (!item) {
    // The pool grows only when no item is idle. If no copy can be made, nothing is counted against
    // the limit.
    item = Instantiate(itemInfo.itemPrefab, Object());
    if (!item) return;
    luckyItems.push_back(item);
  }
  item->Init(itemInfo);
  ++generatedCount;
}

int LuckyStarItemController::GetProbability() const {
  const GameController* game = GameController::THIS.Get();
  if (!game || !game->healthBar) return 0;
  const float percent = game->run.health.Share() * 100;
  // With bounds of 60 and 30, a health of 80 percent takes the first chance, 60 the second and 30
  // the third. `percentHp1` has to be the higher bound, or the second chance is never taken.
  return percent > percentHp1 ? probability_hp1 : percent > percentHp2 ? probability_hp2 : probability_hp3;
}

// ---- All of a song -----------------------------------------------------------------------------------

LuckyItemController* LuckyItemManager::GetListLuckyItemsByType(LuckyItemType type) const {
  // The first pool of a type wins; a second one of the same type would get no new items from here.
  for (const Ref<LuckyItemController>& items : luckyItemsController)
    if (items && items->ItemType() == type) return items.Get();
  return nullptr;
}

void LuckyItemManager::GenerateLuckyItem(LuckyItemType type) {
  LuckyItemController* items = GetListLuckyItemsByType(type);
  if (items && items->CanGenerateItem()) items->GenerateItem();
}

bool LuckyItemManager::HandleTouch(Vec3 point, bool isNoteDownToUp) {
  LuckyItem* caught = nullptr;  // that which is farthest on its way
  for (const Ref<LuckyItemController>& items : luckyItemsController) {
    if (!items) continue;
    for (const Ref<LuckyItem>& item : items->AllLuckyItems()) {
      // A caught item may still count as started, so those at work are left out by a check of
      // their own.
      if (!item || !item->IsStarted() || item->IsActivating() || !item->IsTouched(point)) continue;
      // For items at heights 3 and -1, the upper one is caught if notes run upwards, else the
      // lower one. At equal heights the first found stays.
      const float y = item->Object()->Position().y, best = caught ? caught->Object()->Position().y : y;
      if (!caught || (isNoteDownToUp ? y > best : y < best)) caught = item.Get();
    }
  }
  if (caught) caught->OnActivate();
  return caught;
}

template <class Function>
void LuckyItemManager::ForEachActivating(Function function) const {
  // The list of working items is a new one and holds no empty references, so `function` can take
  // each item directly.
  for (const Ref<LuckyItemController>& items : luckyItemsController)
    if (items)
      for (const Ref<LuckyItem>& item : items->GetLuckyItemActivating()) function(*item);
}

float LuckyItemManager::GetScoreBoost() const {
  // Rates are added, not multiplied: two items of 0.5 give 2, and none gives 1.
  float boost = 1;
  ForEachActivating([&](const LuckyItem& item) { boost += item.ScoreBoostRate(); });
  return boost;
}

bool LuckyItemManager::IsNotLoseHpWhenMissNote() const {
  // One working item with this protection is enough.
  bool isSafe = false;
  ForEachActivating([&](const LuckyItem& item) { isSafe |= item.IsNoteLoseHpWhenMissNote(); });
  return isSafe;
}

bool LuckyItemManager::IsNotLoseHpWhenTouchWrong() const {
  bool isSafe = false;
  ForEachActivating([&](const LuckyItem& item) { isSafe |= item.IsNotLoseHpWhenTouchWrong(); });
  return isSafe;
}
