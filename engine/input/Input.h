#pragma once
// Touches, keys and typed text of this frame. The mouse is finger 0, and a key can play a finger too.

#include <cstdint>
#include <functional>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
  int finger;  // dense: 0 to 19, the lowest that is free
  TouchPhase phase;
  Vec2 position;  // in pixels of the screen, from its lower left
  Vec2 delta;     // since the last frame
  double time;    // when it began; once it is over, when it ended. By the clock Time::real

  bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

namespace Input {

constexpr int kMaxFingers = 20;

// In the order in which they began. An ended touch is still listed in the frame of its end.
const std::vector<Touch>& Touches();
// Something that has happened already shows only in the next frame.
bool IsBehind();
// The left button or first finger: finger 0. In the frame of its release it is up, and no longer held.
bool IsPointerDown();
bool IsPointerHeld();
bool IsPointerUp();
// Since the game started, by a finger: the mouse is none.
bool WasTouched();
// Where it is, or was last; the mouse counts without its button, too.
Vec2 PointerPosition();
// Steps of the mouse wheel or touch pad in this frame, at the pointer's position.
Vec2 Wheel();

// Keys by name: "a", "1", "space", "escape", "left", "return" …
bool IsKeyDown(std::string_view key);  // went down in this frame
bool IsKeyHeld(std::string_view key);
bool IsKeyUp(std::string_view key);
// Content names keys by code, that of the character they type: 97 is "a", 32 "space". Empty if there is none.
std::string KeyName(int code);
// What was typed in this frame, in UTF-8.
const std::string& TypedText();
// What an input method, as for Korean, makes of the keys so far, if that has changed in this frame. It stands in
// for what is typed in the end.
const std::optional<std::string>& ComposedText();

// While `owner` lives, the key is a finger at the place that `place` gives, frame by frame. While that is none,
// the finger rests, and none comes down: a key pressed meanwhile has been down when there is a place again.
void BindKeyToTouch(Ref<Referable> owner, std::string_view key, std::function<std::optional<Vec2>()> place);

// ---- What the window, scripts and tests feed in; it counts from the next Stage::Input on ----
// Nothing gets lost between two frames: a press and release within one is Began, then Ended in the next.
// `ago`: how many seconds before that frame it happened.

// As the device of FeedTouch. It may also move while it is not down.
constexpr int64_t kMouse = std::numeric_limits<int64_t>::min();
// `device` finger ids may be any numbers. Positions are in pixels from the lower left.
void FeedTouch(int64_t device, TouchPhase phase, Vec2 position, double ago = 0);
void FeedKey(std::string_view key, bool down, double ago = 0);
void FeedText(std::string_view text);
void FeedComposedText(std::string_view text);
void FeedWheel(Vec2 position, Vec2 steps);
// The window no longer hears of releases: touches are canceled and keys go up.
void FeedFocusLost();

}  // namespace Input
