/*
 * Reads the health from the icon slider, which glides, so the pose glides along with it.
 */
#include "game/hud/bars/HealthBarAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/ui/Slider.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(HealthBarAnimation);

void HealthBarAnimation::Frame() {
  const GameController* game = GameController::THIS.Get();
  if (!game || !game->isPlaying() || !game->healthBar || !game->healthBar->iconSlider || !animator) return;
  const float health = game->healthBar->iconSlider->Value();
  // A negative shown_ takes the first value either way. With only one direction allowed, the pose
  // holds the highest or lowest share so far.
  const bool follows =
      shown_ < 0 || (runWhenIncrease && health > shown_) || (runWhenDescrease && health < shown_ - 0.0001f);
  if (follows) shown_ = health;
  animator->Freeze(animationName, isReverse ? 1 - shown_ : shown_);
}
