#pragma once
// Lucky items fall into the song now and then; who catches one scores more for a while, or loses no health.

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

NAMED_ENUM(LuckyItemType, LuckyStar, LuckyStarItemBoost)

class LuckyItemManager : public Component {
 public:
  static inline Ref<LuckyItemManager> ins;

  void Wake() override { ins = this; }

  void GenerateLuckyItem(LuckyItemType type);  // maybe
  bool HandleTouch(Vec3 point, bool upward);   // true if it caught one

  // ---- While caught ones work ----
  float GetScoreBoost() const;
  bool IsNotLoseHpWhenMissNote() const;
  bool IsNotLoseHpWhenTouchWrong() const;
};
