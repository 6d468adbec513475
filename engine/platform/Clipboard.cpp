/*
 * Keeps copied text in SDL's clipboard and in `own`, which alone serves headless runs.
 */
#include "engine/platform/Clipboard.h"

#include <SDL.h>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"

namespace {

std::string own;
OnReset reset([] { own.clear(); });

}  // namespace

std::string Clipboard::Text() {
  if (Engine::IsHeadless()) return own;
  char* text = SDL_GetClipboardText();
  // SDL's buffer is the caller's to free, so the text is copied first.
  const std::string copy = text ? text : "";
  SDL_free(text);
  return copy;
}

void Clipboard::SetText(const std::string& text) {
  own = text;
  if (!Engine::IsHeadless()) SDL_SetClipboardText(text.c_str());
}
