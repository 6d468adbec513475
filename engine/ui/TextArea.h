#pragma once
// An input field of several lines: Return begins a new one, Escape or a tap elsewhere ends the editing. Its
// label should be aligned to the top. What doesn't fit is scrolled by the caret, a finger or the wheel.

#include "engine/ui/InputField.h"

class TextArea final : public InputField, public DragHandler, public WheelHandler {
 public:
  TextArea() { hasLines_ = true; }

  void DragBegin(const Pointer&) override {}
  void Drag(const Pointer& pointer) override;
  void DragEnd(const Pointer&) override {}
  void PointerWheel(const Pointer&, Vec2 steps) override;
};
