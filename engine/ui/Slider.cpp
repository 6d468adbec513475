/*
 * Keeps a value between two ends and shows it by moving the anchors of fill and handle. Setting it
 * limits the value first, and SetValue tells the listeners only if the result differs. A press or
 * drag is turned into a share of the track and takes the same way.
 */
#include "engine/ui/Slider.h"

#include "engine/assets/PackClasses.h"
#include "engine/ui/Canvas.h"

REGISTER_FOR_PACKS(Slider);

float Slider::NormalizedValue() const {
  // Ends may be swapped: from 10 to 0, a value of 4 gives 0.6.
  return maxValue == minValue ? 0 : Clamp01((value_ - minValue) / (maxValue - minValue));
}

void Slider::SetValue(float value) {
  const float before = value_;
  SetValueWithoutNotify(value);
  if (value_ != before) onChange.Invoke(value_);
}

void Slider::SetValueWithoutNotify(float value) {
  value_ = std::clamp(wholeNumbers ? std::round(value) : value, std::min(minValue, maxValue),
                      std::max(minValue, maxValue));
  const float share = IsReversed() ? 1 - NormalizedValue() : NormalizedValue();
  // The other axis stays as authored.
  const auto stretch = [this](UiRect& rect, float from, float to) {
    Vec2 min = rect.AnchorMin(), max = rect.AnchorMax();
    (IsVertical() ? min.y : min.x) = from;
    (IsVertical() ? max.y : max.x) = to;
    rect.SetAnchors(min, max);
  };
  // At 0.3 from right to left the fill spans 0.7 to 1 and the handle stands at 0.7.
  if (fill) stretch(*fill, IsReversed() ? share : 0, IsReversed() ? 1 : share);
  if (handle) stretch(*handle, share, share);
}

void Slider::PointerDown(const Pointer& pointer) {
  Control::PointerDown(pointer);
  // The value jumps to the finger at once, without waiting for a drag.
  Follow(pointer);
}

void Slider::Follow(const Pointer& pointer) {
  const Canvas* canvas = Canvas::Of(*Object());
  if (!canvas || !IsInteractable()) return;
  // Anchors are shares of the parent, so the parent is the track to measure.
  const UiRect* part = handle ? handle.Get() : fill.Get();
  SceneObject* track = part && part->Object()->Parent() ? part->Object()->Parent() : Object();
  const Rect area = UiRect::Of(*track).Local();
  const Vec2 at = track->ToLocal(canvas->ToWorld(pointer.position));
  const float share = IsVertical() ? (at.y - area.y) / area.height : (at.x - area.x) / area.width;
  SetNormalizedValue(Clamp01(IsReversed() ? 1 - share : share));
}
