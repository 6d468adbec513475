#pragma once
// The screen as the game sees it: a window on the desktop, or a simulated phone when headless.

#include <optional>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"

NAMED_ENUM(ScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight)

struct Resolution {
  int width, height;
  int refreshRate;  // in Hz
};

namespace Screen {

// In pixels.
int Width();
int Height();
inline Vec2 Size() { return {float(Width()), float(Height())}; }
// What no notch or rounded corner covers, from the lower left.
Rect SafeArea();

ScreenOrientation Orientation();
// Turns the window to landscape, and back again if it was turned here: width and height change places. One
// that is maximised, fullscreen or nearly square stays as it is. False if nothing turns.
bool SetOrientation(ScreenOrientation orientation);
inline bool IsLandscape(ScreenOrientation orientation) {
  return orientation >= ScreenOrientation::LandscapeLeft;
}

// Size, safe area or orientation changed.
Event<>& OnResize();

// All that the display offers.
std::vector<Resolution> Resolutions();
// Frames a second; the window never shows more.
int TargetFrameRate();
void SetTargetFrameRate(int rate);
// 0 (lowest) to 3.
int QualityLevel();
void SetQualityLevel(int level);

// Headless: another phone.
void Simulate(int width, int height, Rect safeArea = {});  // an empty safe area is the whole screen

}  // namespace Screen

namespace Window {

// Has the window the player's attention? Components hear of a change in Away.
bool IsFocused();
void SetFocus(bool focused);  // as if so
// A sound device was plugged in or pulled out.
Event<>& OnSoundDevices();
// Where on the screen somebody types a text, in pixels: an input method, as for Chinese, shows its words there.
// While nobody does, it leaves the letters to be keys.
void SetTyping(std::optional<Rect> caret);

// ---- What drawing stands on ----
// Makes the OpenGL context when first asked for one, also without a display. False, with an error in the log,
// when this machine has none.
bool UseOpenGL();
// False while it is minimised: drawing would only warm the machine. Rest then stands in for Present.
bool IsSeen();
void Rest();
// Shows what was drawn, and waits for as long as the target frame rate asks. Does nothing when headless.
void Present();

}  // namespace Window
