#pragma once
// A value between two ends, set by dragging or shown as a bar.

#include "engine/core/Event.h"
#include "engine/ui/Control.h"

NAMED_ENUM(SliderDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)

class Slider : public Control, public DragHandler {
 public:
  float minValue = 0, maxValue = 1;
  bool wholeNumbers = false;
  SliderDirection direction = SliderDirection::LeftToRight;
  // Both stand in a parent that is as long as the track. The fill stretches up to the value, the handle is
  // there.
  Ref<UiRect> fill, handle;
  Event<float> onChange;  // also when code sets the value

  Slider() {
    springy = false;
    disabledColor = {};  // many are mere bars, out of the player's reach
  }
  float Value() const { return value_; }
  void SetValue(float value);
  void SetValueWithoutNotify(float value);
  // From 0 at its beginning to 1 at its end.
  float NormalizedValue() const;
  void SetNormalizedValue(float share) { SetValue(minValue + share * (maxValue - minValue)); }

  void Wake() override { SetValueWithoutNotify(value_); }
  void PointerDown(const Pointer& pointer) override;
  void DragBegin(const Pointer&) override {}
  void Drag(const Pointer& pointer) override { Follow(pointer); }
  void DragEnd(const Pointer&) override {}

  FIELDS_OF(Control, minValue, maxValue, wholeNumbers, direction, fill, handle, onChange, value_)
  ACTIONS_OF(Control, SetValue)

 private:
  bool IsVertical() const { return direction >= SliderDirection::BottomToTop; }
  bool IsReversed() const {
    return direction == SliderDirection::RightToLeft || direction == SliderDirection::TopToBottom;
  }
  void Follow(const Pointer& pointer);

  float value_ = 0;
};
