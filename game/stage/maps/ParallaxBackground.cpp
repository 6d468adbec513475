/*
 * Shifts its object by the background's x and y movement times a multiplier: at 0.5, a move of 2
 * becomes 1.
 */
#include "game/stage/maps/ParallaxBackground.h"

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(ParallaxBackground);

void ParallaxBackground::LateFrame() {
  if (!GameController::THIS) return;
  // The first sight of the background only records where it is, so the object doesn't jump.
  if (!background_) {
    background_ = GameController::THIS->background;
    if (background_) lastPosition_ = background_->Position();
    return;
  }
  const Vec3 way = background_->Position() - lastPosition_;
  lastPosition_ = background_->Position();
  if (way.x == 0 && way.y == 0) return;
  Object()->SetPosition(Object()->Position() + Vec3(way.x, way.y) * parallaxEffectMultiplier);
}
