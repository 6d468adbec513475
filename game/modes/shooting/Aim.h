#pragma once
// Where a gun aims, and which notes its sight is on. Places are in world units, turns in degrees.

#include "engine/core/Math.h"

namespace Aim {

struct Range {  // of the sight, from left to right
  float least = -3, most = 3;
  float Width() const { return most - least; }
};

// Half the screen's width is enough for the whole range, wherever the finger began.
float AfterDrag(float start, float pixels, float screenWidth, Range range);
// How far the barrel leans towards the sight; to the left is above 0.
float Lean(float x, Range range);

// Is the sight on a note, or near enough? Fast ones are forgiven more. `length`: how long it is drawn,
// upwards from the middle of its head.
bool IsOn(Vec2 sight, Vec2 note, float length, float boxSpeed);

}  // namespace Aim
