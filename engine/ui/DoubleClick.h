#pragma once
// The second click of a double click isn't meant for what the first one has brought. So where a finger goes on
// tapping, whatever is new takes no taps before it can have been read.

#include "engine/core/Math.h"

namespace DoubleClick {

// A finger that goes down there now would press nothing.
bool IsSecond(int finger, Vec2 screen);

// ---- For the pointer ----
void WatchPlaces();  // in each frame, before its touches
void FingerDown(int finger, Vec2 screen);
void FingerUp(int finger, bool hasDragged);

}  // namespace DoubleClick
