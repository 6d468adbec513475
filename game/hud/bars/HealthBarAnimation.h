#pragma once

#include <string>

#include "engine/scene/Component.h"

class Animator;

// Poses an animation by the player's health: its start is none, its end all.
class HealthBarAnimation : public Component {
 public:
  Ref<Animator> animator;
  std::string animationName;  // a state
  bool runWhenIncrease = true;
  bool runWhenDescrease = true;
  bool isReverse = false;

  void Frame() override;

  FIELDS(animator, animationName, runWhenIncrease, runWhenDescrease, isReverse)

 private:
  float shown_ = -1;
};
