#pragma once
// Animated GIF pictures from outside, with the time of each frame.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Bitmap.h"

struct GifFrame {
  Bitmap image;  // the whole picture, as it is seen in this frame
  float seconds = 0;
};

struct Gif {
  std::vector<GifFrame> frames;
  std::string error;  // what is wrong with the file, which then has no frames
};

// May run on any thread. `progress` hears how much of the file is done, and ends the work by answering false.
Gif DecodeGif(std::string_view file, const std::function<bool(float)>& progress = {});
// Only that one, whatever follows it.
Gif DecodeFirstGifFrame(std::string_view file);
