#pragma once
// Sets a trigger of some animators, whenever the scene asks for it or on every beat.

#include <string>
#include <vector>

#include "game/foundation/scene/DoTrigger.h"
#include "game/play/music/ITickable.h"

class Animator;

class AnimationTrigger : public DoTrigger {
 public:
  std::vector<Ref<Animator>> animators;
  std::string triggerName;  // one with "flash" in it is kept off players who can't stand flashes

  void Trigger() override;

  FIELDS(animators, triggerName)
};

class AnimationTick : public AnimationTrigger, public ITickable {
 public:
  void Tick(int /*bpm*/) override { Trigger(); }
};
