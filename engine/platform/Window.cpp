#include "engine/platform/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <tuple>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/graphics/Bitmap.h"
#include "engine/input/Input.h"
#include "engine/platform/DisplayEvents.h"
#include "engine/scene/World.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Files.h"

namespace {

using Clock = std::chrono::steady_clock;

struct ScreenState {
  bool opened = false;
  int width = 0, height = 0;
  Rect safeArea;
  ScreenOrientation orientation = ScreenOrientation::Portrait;
  bool isTurned = false;  // by the game, to landscape
  std::pair<int, int> sizeBeforeTurn, sizeAfterTurn;
  bool focused = true;
  Rect caret;  // where it was last
  int frameRate = 60;
  int quality = 2;
  int swapInterval = 0;
  bool displayPaces = false;
  Clock::time_point nextFrame;
  Event<> onResize;
  Event<> onSoundDevices;
};
ScreenState screen;

// Both live as long as the process: a context is slow to make, and every texture stands on it.
SDL_Window* window = nullptr;
SDL_GLContext context = nullptr;

void MeasureWindow() {
  int width, height;
  SDL_GL_GetDrawableSize(window, &width, &height);
  if (width == screen.width && height == screen.height) return;
  screen.width = width;
  screen.height = height;
  screen.safeArea = {0, 0, float(width), float(height)};
  screen.onResize.Invoke();
}

// That of the window, or where it is to open.
int Display() { return window ? std::max(0, SDL_GetWindowDisplayIndex(window)) : 0; }

// What the desktop leaves free for windows; none where the display has no size of its own.
std::optional<SDL_Rect> RoomOnDisplay() {
  SDL_Rect usable;
  if (SDL_GetCurrentVideoDriver() == std::string("offscreen")) return {};
  return SDL_GetDisplayUsableBounds(Display(), &usable) == 0 ? std::optional(usable) : std::nullopt;
}

// The same shape, smaller, when the display is too small for it.
void FitToDisplay(int& width, int& height) {
  const auto room = RoomOnDisplay();
  if (!room) return;
  const float scale = std::min({1.f, float(room->w) / width, 0.95f * room->h / height});
  width = int(width * scale);
  height = int(height * scale);
}

// On a display with many pixels, which are small, a window takes three quarters of its height.
void GrowWithDisplay(int& width, int& height) {
  const auto room = RoomOnDisplay();
  if (!room) return;
  const float scale = std::max(1.f, 0.75f * room->h / height);
  width = int(std::lround(width * scale));
  height = int(std::lround(height * scale));
}

// Without a display SDL would draw where nobody sees it. That is fine only for who asks for it.
bool HasDisplay() {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  return SDL_GetHint(SDL_HINT_VIDEODRIVER) || SDL_GetCurrentVideoDriver() != std::string("offscreen");
}

bool MakeContext(int width, int height, uint32_t flags) {
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
    window = SDL_CreateWindow("Tunefray", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | flags);
    if (window) context = SDL_GL_CreateContext(window);
  }
  if (context) return true;
  Log::Error(std::string("No OpenGL ES 3.0 for drawing: ") + SDL_GetError());
  return false;
}

void ShowIcon() {
  constexpr int kSide = 128;
  std::string problem;
  const auto svg = Files::Read(Engine::Settings().assets + "/" + Engine::Settings().icon);
  auto icon = svg ? DrawSvg(*svg, kSide, kSide, problem) : std::nullopt;
  if (!icon) return;
  for (int row = 0; row < kSide / 2; ++row)  // the top one first
    std::swap_ranges(&icon->rgba[row * kSide * 4], &icon->rgba[(row + 1) * kSide * 4],
                     &icon->rgba[(kSide - 1 - row) * kSide * 4]);
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(icon->rgba.data(), kSide, kSide, 32, kSide * 4,
                                                            SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

void OpenWindow(int width, int height) {
  if (!window) {
    // Fingers and the mouse are told apart here, so neither is to pose as the other.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // or the first click after another window is lost
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // or long texts are cut off in the making
    if (!HasDisplay()) {
      Log::Error("There is no display to open a window on.");
      return Engine::Quit(1);
    }
    GrowWithDisplay(width, height);
    FitToDisplay(width, height);
    if (!MakeContext(width, height, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI)) {
      Desktop::ShowProblem("The game can't draw here: it needs a graphics driver with OpenGL ES 3.0.");
      return Engine::Quit(1);
    }
    SDL_SetWindowMinimumSize(window, 180, 180);
    DisplayEvents::Listen();
    if (!Engine::Settings().icon.empty()) ShowIcon();
  }
  MeasureWindow();
}

// The window opens at the first question about the screen.
ScreenState& Opened() {
  if (screen.opened) return screen;
  screen.opened = true;
  const Engine::Options& options = Engine::Settings();
  screen.width = options.width;
  screen.height = options.height;
  screen.safeArea = {0, 0, float(options.width), float(options.height)};
  if (!options.headless) OpenWindow(options.width, options.height);
  return screen;
}

// The notch of a simulated phone is at its top, and on the left in landscape.
Rect TurnedSafeArea(bool toLandscape) {
  const Rect& area = screen.safeArea;
  if (toLandscape) return {screen.height - area.Top(), area.x, area.height, area.width};
  return {area.y, screen.width - area.Right(), area.height, area.width};
}

bool HasWindow() { return Opened().opened && window && !Engine::IsHeadless(); }

// As half of a display is, at most 4 to 3. Turned, it would lie over its neighbour there, and gain little.
bool IsNearlySquare() {
  const auto [less, more] = std::minmax({screen.width, screen.height});
  return more < 1.35f * less;
}

// Width and height change places. Unless it was resized since, it gets back just the size that it had before.
void TurnWindow() {
  std::pair<int, int> now;
  SDL_GetWindowSize(window, &now.first, &now.second);
  auto [height, width] = now;
  if (now == screen.sizeAfterTurn)
    std::tie(width, height) = screen.sizeBeforeTurn;
  else
    FitToDisplay(width, height);
  screen.sizeBeforeTurn = now, screen.sizeAfterTurn = {width, height};
  SDL_SetWindowSize(window, width, height);
  MeasureWindow();
}

// Maximised or fullscreen: asked for another size, it would keep its frame and draw into a part of it.
bool IsHeldByDesktop() {
  return HasWindow() && SDL_GetWindowFlags(window) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN);
}

// The display sets the pace where it can; a wait of our own is for displays that don't.
void KeepPace() {
  SDL_DisplayMode mode{};
  SDL_GetWindowDisplayMode(window, &mode);
  const int interval = std::max(1, int(std::lround(float(mode.refresh_rate) / screen.frameRate)));
  if (interval != screen.swapInterval) {
    screen.swapInterval = interval;
    screen.displayPaces = SDL_GL_SetSwapInterval(interval) == 0;
  }
  const std::chrono::duration<double> step((screen.displayPaces ? 0.8 : 1.0) / screen.frameRate);
  std::this_thread::sleep_until(screen.nextFrame);
  screen.nextFrame = std::max(screen.nextFrame, Clock::now() - std::chrono::milliseconds(5)) +
                     std::chrono::duration_cast<Clock::duration>(step);
}

// ---- Input -------------------------------------------------------------------------------------------

// An input method that was cut short, as for Korean, commits its last syllable late. The field has that already, so
// it must not come as the first of the next text.
void StartTyping() {
  SDL_StartTextInput();
  SDL_PumpEvents();
  SDL_FlushEvents(SDL_TEXTEDITING, SDL_TEXTINPUT);
}

Vec2 PixelsPerUnit() {
  int width, height;
  SDL_GetWindowSize(window, &width, &height);
  return {float(screen.width) / std::max(width, 1), float(screen.height) / std::max(height, 1)};
}

// From window units, with the origin at the top, to pixels.
Vec2 ToPixels(float x, float y) {
  const Vec2 unit = PixelsPerUnit();
  return {x * unit.x, screen.height - y * unit.y};
}

Vec2 MousePosition() {
  int x, y;
  SDL_GetMouseState(&x, &y);
  return ToPixels(float(x), float(y));
}

void FeedFinger(const SDL_TouchFingerEvent& finger, TouchPhase phase, double ago) {
  Input::FeedTouch(finger.fingerId, phase, {finger.x * screen.width, (1 - finger.y) * screen.height}, ago);
}

// Keys that type no Latin letter, as on a Russian or Greek keyboard, are called as on an English one.
const char* NameOf(const SDL_Keysym& key) {
  const bool isLatin = key.sym <= 0xff || key.sym & SDLK_SCANCODE_MASK;
  return isLatin ? SDL_GetKeyName(key.sym) : SDL_GetScancodeName(key.scancode);
}

void FeedKey(const SDL_KeyboardEvent& key, double ago) {
  std::string name = NameOf(key.keysym);
  std::transform(name.begin(), name.end(), name.begin(),
                 [](unsigned char c) { return char(std::tolower(c)); });
  if (!name.empty()) Input::FeedKey(name, key.type == SDL_KEYDOWN, ago);
}

void HandleWindowEvent(int event) {
  switch (event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED: return MeasureWindow();
    case SDL_WINDOWEVENT_FOCUS_LOST: return Window::SetFocus(false);
    case SDL_WINDOWEVENT_FOCUS_GAINED: return Window::SetFocus(true);
  }
}

void HandleEvent(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT: return Engine::Quit();
    case SDL_WINDOWEVENT: return HandleWindowEvent(event.window.event);
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT)
        Input::FeedTouch(Input::kMouse,
                         event.type == SDL_MOUSEBUTTONDOWN ? TouchPhase::Began : TouchPhase::Ended,
                         ToPixels(float(event.button.x), float(event.button.y)), DisplayEvents::Ago(event));
      return;
    case SDL_MOUSEMOTION:
      return Input::FeedTouch(Input::kMouse, TouchPhase::Moved,
                              ToPixels(float(event.motion.x), float(event.motion.y)));
    case SDL_MOUSEWHEEL:
      return Input::FeedWheel(MousePosition(), {event.wheel.preciseX, event.wheel.preciseY});
    case SDL_FINGERDOWN: return FeedFinger(event.tfinger, TouchPhase::Began, DisplayEvents::Ago(event));
    case SDL_FINGERMOTION: return FeedFinger(event.tfinger, TouchPhase::Moved, DisplayEvents::Ago(event));
    case SDL_FINGERUP: return FeedFinger(event.tfinger, TouchPhase::Ended, DisplayEvents::Ago(event));
    case SDL_KEYDOWN:
    case SDL_KEYUP: return FeedKey(event.key, DisplayEvents::Ago(event));
    case SDL_TEXTINPUT: return Input::FeedText(event.text.text);
    case SDL_TEXTEDITING: return Input::FeedComposedText(event.edit.text);
    case SDL_TEXTEDITING_EXT:  // a long one
      Input::FeedComposedText(event.editExt.text);
      return SDL_free(event.editExt.text);
    case SDL_AUDIODEVICEADDED:
    case SDL_AUDIODEVICEREMOVED: return screen.onSoundDevices.Invoke();
  }
}

void PollWindow() {
  if (!HasWindow()) return;
  SDL_Event event;
  while (SDL_PollEvent(&event)) HandleEvent(event);
  DisplayEvents::CorrectSize(window);
}

OnStage poll(Stage::Devices, &PollWindow);
OnReset reset([] {
  std::destroy_at(&screen);  // assigned events would keep their listeners
  std::construct_at(&screen);
});

}  // namespace

namespace Screen {

int Width() { return Opened().width; }
int Height() { return Opened().height; }
Rect SafeArea() { return Opened().safeArea; }
ScreenOrientation Orientation() { return Opened().orientation; }

bool SetOrientation(ScreenOrientation orientation) {
  if (orientation == Opened().orientation) return false;
  screen.orientation = orientation;
  const bool toLandscape = IsLandscape(orientation), fits = toLandscape == (screen.width > screen.height);
  // Who made the window wide wants it so for upright scenes, too.
  const bool turns = !fits && (toLandscape || screen.isTurned) && !IsHeldByDesktop() && !IsNearlySquare();
  screen.isTurned = toLandscape && (turns || screen.isTurned);
  if (!turns) {
    screen.onResize.Invoke();
  } else if (!HasWindow()) {
    Simulate(screen.height, screen.width, TurnedSafeArea(toLandscape));
  } else {
    TurnWindow();
  }
  return turns;
}

Event<>& OnResize() { return Opened().onResize; }

std::vector<Resolution> Resolutions() {
  if (!HasWindow()) return {{screen.width, screen.height, 60}};
  std::vector<Resolution> all;
  const int display = Display();
  for (int i = 0; i < SDL_GetNumDisplayModes(display); ++i) {
    SDL_DisplayMode mode;
    if (SDL_GetDisplayMode(display, i, &mode) == 0)
      all.push_back({mode.w, mode.h, mode.refresh_rate > 0 ? mode.refresh_rate : 60});
  }
  return all;
}

int TargetFrameRate() { return screen.frameRate; }
void SetTargetFrameRate(int rate) { screen.frameRate = std::max(1, rate); }
int QualityLevel() { return screen.quality; }
void SetQualityLevel(int level) { screen.quality = std::clamp(level, 0, 3); }

void Simulate(int width, int height, Rect safeArea) {
  Opened().width = width;
  screen.height = height;
  screen.safeArea = safeArea == Rect{} ? Rect{0, 0, float(width), float(height)} : safeArea;
  screen.onResize.Invoke();
}

}  // namespace Screen

namespace Window {

bool IsFocused() { return Opened().focused; }

void SetFocus(bool focused) {
  if (Opened().focused == focused) return;
  screen.focused = focused;
  if (!focused) Input::FeedFocusLost();
  World::Get().Away(!focused);
}

Event<>& OnSoundDevices() { return Opened().onSoundDevices; }

void SetTyping(std::optional<Rect> caret) {
  if (!HasWindow()) return;
  if (caret.has_value() != (SDL_IsTextInputActive() == SDL_TRUE)) caret ? StartTyping() : SDL_StopTextInput();
  if (!caret || caret == screen.caret) return;
  screen.caret = *caret;
  const Vec2 unit = PixelsPerUnit();
  const SDL_Rect place = {int(caret->x / unit.x), int((screen.height - caret->Top()) / unit.y),
                          int(caret->width / unit.x), int(caret->height / unit.y)};
  SDL_SetTextInputRect(&place);
}

bool UseOpenGL() {
  if (HasWindow() || context) return context != nullptr;
  static bool tried = false;
  if (tried) return false;
  tried = true;
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  return MakeContext(16, 16, SDL_WINDOW_HIDDEN);
}

bool IsSeen() { return HasWindow() && !(SDL_GetWindowFlags(window) & SDL_WINDOW_MINIMIZED); }

void Rest() { std::this_thread::sleep_for(std::chrono::milliseconds(100)); }

void Present() {
  if (!HasWindow()) return;
  SDL_GL_SwapWindow(window);
  KeepPace();
}

}  // namespace Window
