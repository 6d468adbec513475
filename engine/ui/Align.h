#pragma once
// Where something stands in the space it has.

#include "engine/core/Fields.h"
#include "engine/core/Math.h"

NAMED_ENUM(Align, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter, MiddleRight, LowerLeft,
           LowerCenter, LowerRight)

// As shares of that space, from its lower left.
constexpr Vec2 ShareOf(Align align) { return {int(align) % 3 * 0.5f, 1 - int(align) / 3 * 0.5f}; }
