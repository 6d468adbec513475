/*
 * Turns a drag or a wheel step into a new scroll offset in the label's units. Both handlers end in
 * LimitScroll, so neither has limits of its own.
 */
#include "engine/ui/TextArea.h"

#include "engine/ui/Canvas.h"

REGISTER(TextArea);

void TextArea::Drag(const Pointer& pointer) {
  const Canvas* canvas = Canvas::Of(*Object());
  if (!canvas) return;
  const auto heightOf = [&](Vec2 screen) { return Object()->ToLocal(canvas->ToWorld(screen)).y; };
  scrolled_ += heightOf(pointer.position) - heightOf(pointer.position - pointer.delta);
  LimitScroll();
}

void TextArea::PointerWheel(const Pointer&, Vec2 steps) {
  if (label) scrolled_ -= steps.y * 3 * label->fontSize;
  LimitScroll();
}
