#pragma once
// Drawing on top of all cameras, in pixels of the screen with the origin at its lower left: the interface.

#include <functional>

#include "engine/core/Math.h"
#include "engine/graphics/Painter.h"

// One static object a module that draws there.
struct OnOverlay {
  explicit OnOverlay(std::function<void(Painter&, Vec2 screen)> draw);
};
