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
  float scale = 1;    // of these pictures, where the file's own would be too large
  std::string error;  // what is wrong with the file, which then has no frames
};

// What decoding takes, known without it.
struct GifOutline {
  ImageSize size;
  size_t frames = 0;
  size_t work = 0;    // pixels that are gone over
  std::string error;  // why it can't be decoded, as far as that is seen here
};
GifOutline OutlineGif(std::string_view file);

// May run on any thread, and ends early once nobody wants it any more.
Gif DecodeGif(std::string_view file, float scale = 1, const std::function<bool()>& isWanted = {});
// Only that one, whatever follows it.
Gif DecodeFirstGifFrame(std::string_view file);
