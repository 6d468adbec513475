#pragma once
// Touches, keys and typed text of this frame. The mouse is finger 0.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
  int finger;  // dense: 0 to 19, the lowest that is free
  TouchPhase phase;
  Vec2 position;  // in pixels of the screen, from its lower left
  Vec2 delta;
};

namespace Input {

// An ended touch is still listed in the frame of its end.
const std::vector<Touch>& Touches();
// The left button or first finger.
bool IsPointerDown();
bool IsPointerHeld();
bool IsPointerUp();
Vec2 PointerPosition();

// Keys by name: "a", "1", "space", "escape", "left", "return" …
bool IsKeyDown(std::string_view key);  // went down in this frame
bool IsKeyHeld(std::string_view key);
bool IsKeyUp(std::string_view key);
// What was typed in this frame, in UTF-8.
const std::string& TypedText();

// ---- What the window, scripts and tests feed in; it counts from the next frame on ----
// `device` finger ids may be any numbers. Positions are in pixels from the lower left.
void FeedTouch(int64_t device, TouchPhase phase, Vec2 position);
void FeedKey(std::string_view key, bool down);
void FeedText(std::string_view text);
void FeedWheel(Vec2 position, Vec2 steps);
// Steps of the mouse wheel or touch pad in this frame.
Vec2 Wheel();

}  // namespace Input
