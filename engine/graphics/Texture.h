#pragma once
// Pixels to draw with. They live in main memory until first drawn, and can always be read back.

#include <cstdint>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

class Texture : public Asset {
 public:
  virtual int Width() const = 0;
  virtual int Height() const = 0;
  // RGBA, 8 bits a channel, not premultiplied; the bottom row first.
  virtual std::vector<uint8_t> Pixels() const = 0;
  virtual void SetPixels(int x, int y, int width, int height, const uint8_t* rgba) = 0;

  // For changes texel by texel: the pixels themselves, in main memory from now on. They are seen after Apply.
  virtual uint8_t* Edit() = 0;
  virtual void Apply() = 0;

  std::string ToPng() const;
  // Makes the folder when missing; false, with an error in the log, when the file can't be written.
  bool SavePng(const std::string& file) const;

  static Texture* Make(int width, int height, const uint8_t* rgba = nullptr);  // transparent without pixels
  // PNG, JPEG, or the first frame of a GIF, from outside: none when the bytes are no such picture.
  static Texture* Decode(const void* bytes, size_t size);
};
