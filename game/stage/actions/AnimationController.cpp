/*
 * Plays the animator state that has the name of a clip. Wake takes the animator from its own
 * object, whatever was assigned before; without one nothing plays.
 */
#include "game/stage/actions/AnimationController.h"

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"

REGISTER_FOR_PACKS(AnimationController);

void AnimationController::Wake() { animator = Get<Animator>(); }

void AnimationController::PlayAnimation(Ref<AnimationClip> clip) {
  if (clip && animator) animator->Play(clip->name);
}
void AnimationController::PlayRandomAnimation() {
  if (!animationClips.empty()) PlayAnimation(Random::Pick(animationClips));
}
