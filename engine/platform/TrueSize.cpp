/*
 * Notes the last size that X11 tells in a ConfigureNotify and, when Correct is called, sets SDL's
 * window to it if the two differ. With other drivers it does nothing.
 */
#include "engine/platform/TrueSize.h"

#include <SDL.h>
#include <SDL_syswm.h>

#include <string>

#ifdef SDL_VIDEO_DRIVER_X11

namespace {

int width = 0, height = 0;  // 0: it has told nothing since the last frame

int Watch(void*, SDL_Event* event) {
  if (event->type != SDL_SYSWMEVENT) return 1;
  const XEvent& told = event->syswm.msg->msg.x11.event;
  if (told.type == ConfigureNotify) width = told.xconfigure.width, height = told.xconfigure.height;
  return 1;
}

}  // namespace

void TrueSize::Listen() {
  if (SDL_GetCurrentVideoDriver() != std::string("x11")) return;
  // SDL leaves these events off by default, and Watch would see none.
  SDL_EventState(SDL_SYSWMEVENT, SDL_ENABLE);
  SDL_AddEventWatch(&Watch, nullptr);
}

void TrueSize::Correct(SDL_Window* window) {
  int knownWidth, knownHeight;
  SDL_GetWindowSize(window, &knownWidth, &knownHeight);
  if (width && (width != knownWidth || height != knownHeight)) SDL_SetWindowSize(window, width, height);
  // Forgotten once used, so that an old size can't undo a later change.
  width = 0;
}

#else

void TrueSize::Listen() {}
void TrueSize::Correct(SDL_Window*) {}

#endif
