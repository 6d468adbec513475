#pragma once
// Brings in all that a path needs without stopping the game: other threads read and decode the files, and the
// game then builds what they hold, a little in each frame. Headless, it is there by the next frame.

#include <memory>
#include <string>

#include "engine/core/Ref.h"

class ContentLibrary;

struct ContentLoad {
  bool done = false;
  float progress = 0;     // 0 to 1
  Ref<Referable> result;  // whatever the path names; none if missing

  static std::shared_ptr<ContentLoad> Start(ContentLibrary& library, const std::string& path);
  // Waits for those that read from this library, and gives them up.
  static void Cancel(const ContentLibrary& library);
};
