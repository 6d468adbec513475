#pragma once
// What buttons, toggles and sliders have in common: they answer to a finger, and show it. The looks are drawn
// only; neither the graphic's colour nor the object's scale is changed.

#include "engine/core/Math.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UiRect.h"

class Control : public Component, public PressHandler, public HoverHandler {
 public:
  bool interactable = true;
  Color normalColor;  // of its own graphic
  // Of the control with all below it.
  Color pressedColor{0.85f, 0.85f, 0.85f, 1};
  Color disabledColor{0.55f, 0.55f, 0.6f, 0.8f};
  bool springy = true;  // gives way under the finger, and bounces back

  // Also asks the groups above it.
  bool IsInteractable() const;
  void SetInteractable(bool value) { interactable = value; }

  Color Tint() const;
  float Scale() const;

  // A class below that has these callbacks too has to call them.
  void Enable() override { UiRect::Of(*Object()).control = this; }
  void Disable() override;
  void PointerDown(const Pointer&) override;
  void PointerUp(const Pointer&) override;
  void PointerEnter(const Pointer&) override;
  void PointerExit(const Pointer&) override;

  FIELDS(interactable, normalColor, pressedColor, disabledColor, springy)
  ACTIONS(SetInteractable)

 private:
  bool IsPressed() const { return isDown_ && isHovered_; }
  void SetLook(bool isDown, bool isHovered);

  bool isDown_ = false, isHovered_ = false;
  float scaleBefore_ = 1;    // when it was last pressed or let go
  double changedAt_ = -100;  // in real time
};
