#pragma once
// Pixels to draw with. They live in main memory until first drawn, and can always be read back.

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "engine/graphics/Bitmap.h"

class Texture final : public Asset {
 public:
  static Texture* Make(int width, int height, const uint8_t* rgba = nullptr);  // transparent without pixels
  // PNG, JPEG, or the first frame of a GIF, from outside: none, with an error in the log, when the bytes are
  // no such picture.
  static Texture* FromBytes(const void* bytes, size_t size);
  // Its pixels, unless they are there already, are asked for when they are needed, and again after their
  // memory was released.
  static Texture* Make(int width, int height, std::function<Bitmap()> source, Bitmap first = {});
  ~Texture() override;

  int Width() const { return width_; }
  int Height() const { return height_; }
  // RGBA, 8 bits a channel, not premultiplied; the bottom row first.
  std::vector<uint8_t> Pixels() const;
  void SetPixels(int x, int y, int width, int height, const uint8_t* rgba);

  // For changes texel by texel: the pixels themselves, in main memory from now on. They are seen after Apply.
  uint8_t* Edit();
  void Apply();

  std::string ToPng() const;
  // Makes the folder when missing; false, with an error in the log, when the file can't be written.
  bool SavePng(const std::string& file) const;

  void ReleaseMemory() override;

  // ---- For painters ----
  // The OpenGL texture with these pixels; their colours are premultiplied there.
  unsigned OnGpu() const {
    if (changed_.height > 0) Upload();
    return name_;
  }
  // How far its picture reaches in the OpenGL texture, which may be a little larger.
  Vec2 Reach() const { return reach_; }
  // Must its source make pixels before it can be drawn?
  bool WaitsForSource() const { return changed_.height > 0 && source_ && pixels_.empty() && ready_.empty(); }
  // Pixels as graphics memory takes them. The function makes them on any thread, however long the texture
  // lives, and Take has them drawn.
  using Ready = std::vector<uint8_t>;
  std::function<Ready()> Maker() const;
  void Take(Ready pixels) const;
  // Does that for many at once, which takes as long as the largest.
  static void AskSources(const std::vector<const Texture*>& textures);
  // Makes it what OpenGL draws into. From then on only the graphics memory holds its pixels.
  void BeginDrawingInto();

 private:
  struct Part {
    int x, y, width, height;
  };

  Texture(int width, int height);
  std::vector<uint8_t>& InMemory() const;
  void MarkChanged(Part part) const;
  void Upload() const;
  void Allocate(int width, int height) const;
  void Send(Part part) const;

  int width_, height_;
  Vec2 reach_;
  std::function<Bitmap()> source_;       // none: the pixels can't be had again
  mutable std::vector<uint8_t> pixels_;  // empty while the source or the graphics memory has them
  mutable Ready ready_;                  // from the source, on its way to the graphics memory
  mutable unsigned name_ = 0;
  mutable Part changed_;  // in `pixels_` or the source, but not yet in the graphics memory
  bool drawnInto_ = false;
};
