#include "engine/platform/DisplayEvents.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <chrono>
#include <cstdint>
#include <deque>
#include <string>

#ifdef SDL_VIDEO_DRIVER_X11
#include <X11/extensions/XInput2.h>

namespace {

// X stamps events with the milliseconds of its machine's steady clock, which is ours unless it is far away.
uint32_t Milliseconds() {
  using namespace std::chrono;
  return uint32_t(duration_cast<milliseconds>(steady_clock::now().time_since_epoch()).count());
}

bool isListening = false;
uint32_t timeOfLast = 0;              // of the display's event that is being read
std::deque<uint32_t> timesOfFingers;  // in the order of their events
size_t fingersWithoutTime = 0;
int width = 0, height = 0;  // of the window; 0: it has told nothing since the last frame

bool IsFinger(const SDL_Event& event) {
  return event.type == SDL_FINGERDOWN || event.type == SDL_FINGERUP || event.type == SDL_FINGERMOTION;
}

void Read(const XEvent& event) {
  switch (event.type) {
    case KeyPress:
    case KeyRelease: timeOfLast = uint32_t(event.xkey.time); break;
    case ButtonPress:
    case ButtonRelease: timeOfLast = uint32_t(event.xbutton.time); break;
    case MotionNotify: timeOfLast = uint32_t(event.xmotion.time); break;
    case ConfigureNotify: width = event.xconfigure.width, height = event.xconfigure.height; break;
    case GenericEvent:
      if (!fingersWithoutTime || !event.xcookie.data) return;
      const auto* finger = static_cast<const XIDeviceEvent*>(event.xcookie.data);
      timesOfFingers.insert(timesOfFingers.end(), fingersWithoutTime, uint32_t(finger->time));
      fingersWithoutTime = 0;
  }
}

// SDL shows the display's event before what it makes of it, but after what it makes of fingers.
int Watch(void*, SDL_Event* event) {
  if (event->type == SDL_SYSWMEVENT) {
    Read(event->syswm.msg->msg.x11.event);
  } else if (IsFinger(*event)) {
    ++fingersWithoutTime;
  } else {
    event->common.timestamp = timeOfLast;
  }
  return 1;
}

}  // namespace

void DisplayEvents::Listen() {
  if (isListening || SDL_GetCurrentVideoDriver() != std::string("x11")) return;
  isListening = true;
  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
  SDL_AddEventWatch(&Watch, nullptr);
}

double DisplayEvents::Ago(const SDL_Event& event) {
  if (!isListening) return 0;
  uint32_t time = event.common.timestamp;
  if (IsFinger(event)) {
    if (timesOfFingers.empty()) return 0;
    time = timesOfFingers.front();
    timesOfFingers.pop_front();
  }
  constexpr uint32_t kLongest = 10'000;  // beyond, it is another clock
  const uint32_t ago = Milliseconds() - time;
  return ago < kLongest ? ago / 1000. : 0;
}

void DisplayEvents::CorrectSize(SDL_Window* window) {
  int knownWidth, knownHeight;
  SDL_GetWindowSize(window, &knownWidth, &knownHeight);
  if (width && (width != knownWidth || height != knownHeight)) SDL_SetWindowSize(window, width, height);
  width = 0;
}

#else

void DisplayEvents::Listen() {}
double DisplayEvents::Ago(const SDL_Event&) { return 0; }
void DisplayEvents::CorrectSize(SDL_Window*) {}

#endif
