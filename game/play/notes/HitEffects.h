#pragma once
// What bursts and pops up at hits: splashes and judgements, kept for their next use.

#include <map>
#include <memory>
#include <string>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

class ComboTextEffect;
class Pool;
class SceneObject;
class TextScoreBonusEffect;

struct HitEffects {
  std::map<std::string, std::shared_ptr<Pool>> touchEffectPoolHash;           // by skin
  std::map<std::string, std::shared_ptr<Pool>> textScoreBonusEffectPoolHash;  // by skin
  Ref<SceneObject> chosenTouchEffect;  // by the player, for all plain notes of this song
  int touchTextOrder = 120;            // so that later judgements lie on top
  Vec3 scoreTextPosition;
  Vec3 scoreTextScale{1, 1, 1};
  Ref<TextScoreBonusEffect> shownGrade;
  Ref<ComboTextEffect> comboTextEffectEachTurn;

  // Copies come to stand below the parent. None for what is no splash.
  std::shared_ptr<Pool> GetTouchEffectPool(const Ref<SceneObject>& original, SceneObject* parent);
  std::shared_ptr<Pool> GetTextEffectPool(const Ref<TextScoreBonusEffect>& original, SceneObject* parent);
};
