/*
 * Hands addresses, messages and clipboard text to the desktop through SDL. Links and saved pages
 * pass different checks and then share one way out, which in a headless run notes the address
 * instead of opening it. The clipboard likewise falls back on a text kept here, and a reset
 * empties both.
 */
#include "engine/services/Desktop.h"

#include <SDL.h>

#include <algorithm>
#include <csignal>

#include "engine/app/Engine.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"

namespace {

std::vector<std::string> opened;
std::string clipboard;

OnReset reset([] {
  opened.clear();
  clipboard.clear();
});

bool Open(const std::string& url) {
  if (Engine::IsHeadless()) {
    opened.push_back(url);
    return true;
  }
  if (SDL_OpenURL(url.c_str()) == 0) return true;  // starts the desktop's opener, without a shell
  Log::Error("can't open " + url + ": " + SDL_GetError());
  return false;
}

}  // namespace

bool Desktop::OpenLink(const std::string& url) {
  // Refuses blanks, control characters and 127. The unsigned type matters: as signed chars, bytes
  // from 128 up would be negative and be refused as well.
  const bool isPlain =
      std::none_of(url.begin(), url.end(), [](unsigned char c) { return c <= ' ' || c == 127; });
  if (Url::IsWeb(url) && isPlain) return Open(url);
  Log::Error("won't open \"" + url + "\": it is no web address");
  return false;
}

bool Desktop::OpenPage(const std::string& path) {
  const std::string url = "file://" + path;
  // The path must be absolute, and Files must recognise the address built from it.
  if (path.starts_with('/') && Files::FromAddress(url)) return Open(url);
  Log::Error("won't open " + path + ": it is no page of the game");
  return false;
}

const std::vector<std::string>& Desktop::Opened() { return opened; }

void Desktop::ShowProblem(const std::string& text) {
  Log::Error(text);
  // Without a display the log line above is all that remains of the message.
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return;
  // SDL keeps them for its events, which nobody reads while the message is open.
  for (const int ending : {SIGINT, SIGTERM}) std::signal(ending, SIG_DFL);
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, "Tunefray", text.c_str(), nullptr);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);  // its next start takes them back
}

void Desktop::SetClipboard(const std::string& text) {
  clipboard = text;
  if (!Engine::IsHeadless() && SDL_SetClipboardText(text.c_str()) != 0)
    Log::Warning(std::string("can't use the clipboard: ") + SDL_GetError());
}

std::string Desktop::Clipboard() {
  if (Engine::IsHeadless()) return clipboard;
  char* text = SDL_GetClipboardText();
  std::string copy = text ? text : "";
  // SDL allocated the text, so SDL must free it, after the copy is made.
  SDL_free(text);
  return copy;
}
