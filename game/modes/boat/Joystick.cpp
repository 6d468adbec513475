/*
 * Follows the one steering finger each frame and turns its place in the field into a direction,
 * until that finger lifts.
 */
#include "game/modes/boat/Joystick.h"

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

REGISTER(Joystick);

void Joystick::Frame() {
  const Canvas* canvas = Canvas::Of(*Object());
  if (finger_ < 0 || !canvas) return;
  for (const Touch& touch : Input::Touches()) {
    if (touch.finger != finger_) continue;
    const Rect field = UiRect::Of(*Object()).Local();
    const Vec2 at = Object()->ToLocal(canvas->ToWorld(touch.position));
    return Pull((at - field.Center()) / (field.width / 2));
  }
}

void Joystick::Pull(Vec2 way) {
  if (way.Length() > 1) way = way / way.Length();
  value = way.Length() < restingShare ? Vec2{} : way;
  // Half the difference in width keeps the knob inside: a field of 200 and a knob of 80 allow 60.
  if (knob) knob->SetAnchoredPosition(way * ((UiRect::Of(*Object()).Size().x - knob->Size().x) / 2));
}

void Joystick::LetGo() {
  finger_ = -1;
  Pull({});
}
