#pragma once

#include "engine/core/Math.h"
#include "engine/core/Tween.h"
#include "engine/scene/Component.h"

// Glides to a lane, or to any other object.
class MoveToLane : public Component {
 public:
  float timeMove = 0;
  Ease ease = Ease::Linear;
  Vec3 isMoved{1, 0, 0};  // above 0: it moves along that axis

  void MoveToTarget(Ref<SceneObject> target);
  void MoveToLaneX(int lane);

  FIELDS(timeMove, ease, isMoved)
  ACTIONS(MoveToTarget, MoveToLaneX)
};
