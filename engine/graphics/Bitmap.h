#pragma once
// Pixels in main memory, and the picture files they come from and go to.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct Bitmap {
  int width = 0, height = 0;
  std::vector<uint8_t> rgba;  // 8 bits a channel, not premultiplied; the bottom row first
};

struct ImageSize {
  int width = 0, height = 0;
};

// Pictures with a longer side are refused: a file of some bytes could ask for gigabytes.
constexpr int kMaxImageSide = 8192;

// What the head of a PNG, JPEG or GIF says, without decoding. None, and why in `error`, when it is no such
// picture or too large.
std::optional<ImageSize> ReadImageSize(std::string_view bytes, std::string& error);
// PNG, JPEG, or the first frame of a GIF.
std::optional<Bitmap> DecodeImage(std::string_view bytes, std::string& error);
std::string EncodePng(const Bitmap& image);

// 0 x 0 when it is no drawing with a size.
ImageSize ReadSvgSize(std::string_view svg);
// Stretches the drawing over the given size. For drawings of the game itself; see GuestDrawing.h for others.
std::optional<Bitmap> DrawSvg(const std::string& svg, int width, int height, std::string& error);
