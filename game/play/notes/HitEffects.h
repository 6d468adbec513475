#pragma once
// What bursts and pops up at hits: splashes and judgements, kept for their next use.

#include <memory>

#include "engine/core/Math.h"
#include "game/basis/Pool.h"

class ComboTextEffect;
class TextScoreBonusEffect;

struct HitEffects {
  Pools touchEffectPoolHash, textScoreBonusEffectPoolHash;  // by skin
  Ref<SceneObject> chosenTouchEffect;                       // by the player, for all plain notes of this song
  int touchTextOrder = 120;                                 // so that later judgements lie on top
  Vec3 scoreTextPosition;
  Vec3 scoreTextScale{1, 1, 1};
  Ref<TextScoreBonusEffect> shownGrade;
  Ref<ComboTextEffect> comboTextEffectEachTurn;

  // Copies come to stand below the parent. None for what is no splash.
  std::shared_ptr<Pool> GetTouchEffectPool(const Ref<SceneObject>& original, SceneObject* parent);
  std::shared_ptr<Pool> GetTextEffectPool(const Ref<TextScoreBonusEffect>& original, SceneObject* parent);
};
