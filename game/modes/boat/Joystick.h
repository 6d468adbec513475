#pragma once

#include "engine/core/Math.h"
#include "engine/ui/Pointer.h"

class UiRect;

// A round field on the screen, with a knob that the finger pulls out of its middle.
class Joystick : public Component, public PressHandler {
 public:
  Ref<UiRect> knob;
  float restingShare = 0.2f;  // of the way to the edge: nothing moves yet
  Vec2 value;                 // to the right and up, from -1 to 1

  void Frame() override;
  void Disable() override { LetGo(); }
  // The first finger steers; what others do beside it doesn't count.
  void PointerDown(const Pointer& pointer) override {
    if (finger_ < 0) finger_ = pointer.finger;
  }
  void PointerUp(const Pointer& pointer) override {
    if (pointer.finger == finger_) LetGo();
  }

  FIELDS(knob, restingShare)

 private:
  void Pull(Vec2 way);
  void LetGo();

  int finger_ = -1;
};
