#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class Joystick;

// A step of that length, for the position of a joystick: at full deflection along at least one axis.
Vec2 JoystickStep(Vec2 joystick, float length);

// Steers an object within a rectangle.
class PlayerMoveController : public Component {
 public:
  Ref<Joystick> inputControl;
  Ref<SceneObject> target;
  float moveSpeed = 5;  // units in a 60th of a second
  bool canMove = true;
  Ref<SceneObject> boundaryTransform1, boundaryTransform2;  // lower left and upper right corner

  void Frame() override;
  void Disable() override;
  void SetCanMove(bool value) { canMove = value; }

  FIELDS(inputControl, target, moveSpeed, canMove, boundaryTransform1, boundaryTransform2)
  ACTIONS(SetCanMove)
};
