/*
 * Turns pointer events into a tint and a scale that are worked out whenever they are asked for.
 * Events only set two flags through SetLook, which notes the scale and the time at which the
 * movement began; Scale() eases from there to its target, with no update in each frame.
 */
#include "engine/ui/Control.h"

#include "engine/core/Time.h"
#include "engine/ui/CanvasGroup.h"

REGISTER(Control);

bool Control::IsInteractable() const {
  if (!interactable) return false;
  for (const SceneObject* object = Object(); object; object = object->Parent())
    if (object->Rect() && object->Rect()->group && !object->Rect()->group->interactable) return false;
  return true;
}

Color Control::Tint() const {
  if (!IsInteractable()) return disabledColor;
  return IsPressed() ? pressedColor : Color{};
}

float Control::Scale() const {
  constexpr float kPressed = 0.93f, kHovered = 1.03f;
  if (!springy) return 1;
  const float target = IsPressed() ? kPressed : isHovered_ && !isDown_ ? kHovered : 1.f;
  const float time = float(Time::real - changedAt_);
  // By now the slower easing has less than 0.2 % of its way left.
  if (time > 0.6f) return target;
  // Down at once and softly; back up with a swing.
  const float swing = IsPressed() ? 1 : std::cos(time * 26);
  // Pressed from scale 1, it is at 0.93 + 0.07 * exp(-4), about 0.931, after 0.1 seconds.
  return target + (scaleBefore_ - target) * std::exp(-time * (IsPressed() ? 40 : 11)) * swing;
}

void Control::SetLook(bool isDown, bool isHovered) {
  if (isDown == isDown_ && isHovered == isHovered_) return;
  // Has to come before the flags change, as Scale() reads them. The new movement then starts from
  // what is on screen, without a jump.
  scaleBefore_ = Scale();
  changedAt_ = Time::real;
  isDown_ = isDown;
  isHovered_ = isHovered;
}

void Control::Disable() {
  UiRect::Leave(UiRect::Of(*Object()).control, this);
  isDown_ = isHovered_ = false;
  changedAt_ = -100;
}

void Control::PointerDown(const Pointer&) { SetLook(IsInteractable(), isHovered_); }
void Control::PointerUp(const Pointer&) { SetLook(false, isHovered_); }
void Control::PointerEnter(const Pointer&) { SetLook(isDown_, IsInteractable()); }
void Control::PointerExit(const Pointer&) { SetLook(isDown_, false); }
