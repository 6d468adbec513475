#pragma once

#include <vector>

#include "engine/scene/Component.h"

class AnimationClip;
class Animator;

// Plays clips of its object's animator whenever the stage asks for them.
class AnimationController : public Component {
 public:
  Ref<Animator> animator;
  std::vector<Ref<AnimationClip>> animationClips;

  void Wake() override;

  void PlayAnimation(Ref<AnimationClip> clip);  // the state that is called like it
  void PlayRandomAnimation();                   // one of them

  FIELDS(animator, animationClips)
  ACTIONS(PlayAnimation, PlayRandomAnimation)
};
