/*
 * Sends its object on a tween to a target or to the default place of a lane.
 */
#include "game/play/notes/MoveToLane.h"

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "game/play/song/GameController.h"

REGISTER_FOR_PACKS(MoveToLane);

void MoveToLane::MoveToTarget(Ref<SceneObject> target) {
  if (!target) return;
  const Vec3 there = target->Position();
  // Axes that are switched off keep their present value: from (1, 5, 0) towards (3, 9, 0) with the
  // default isMoved it ends at (3, 5, 0).
  Vec3 place = Object()->Position();
  if (isMoved.x > 0) place.x = there.x;
  if (isMoved.y > 0) place.y = there.y;
  if (isMoved.z > 0) place.z = there.z;
  Tweens::Move(Object(), place, timeMove).Ease(ease);
}

void MoveToLane::MoveToLaneX(int lane) {
  const GameController* game = GameController::THIS.Get();
  if (game && lane >= 0 && lane < int(game->defaulBoxPos.size())) MoveToTarget(game->defaulBoxPos[lane]);
}
