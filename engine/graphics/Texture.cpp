/*
 * Moves pixels between a source that can make them, main memory and OpenGL. Changes only grow the
 * rectangle `changed_`; the next OnGpu uploads it, premultiplied, by way of `ready_`. Pixels with
 * a source are freed after that, those without one stay. Once a texture is drawn into, its OpenGL
 * copy is the one that counts, and InMemory reads it back when somebody asks for pixels.
 */
#include "engine/graphics/Texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>
#include <memory>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Parallel.h"
#include "engine/platform/Window.h"
#include "engine/storage/Files.h"

namespace {

// `to` may be the same place.
void Premultiply(const uint8_t* rgba, size_t size, uint8_t* to) {
  // Half of 255 is added to round to the nearest: 200 at alpha 128 gives 25727 / 255, so 100.
  for (size_t i = 0; i < size; i += 4) {
    const int alpha = rgba[i + 3];
    for (int channel = 0; channel < 3; ++channel)
      to[i + channel] = uint8_t((rgba[i + channel] * alpha + 127) / 255);
    to[i + 3] = uint8_t(alpha);
  }
}

void Unpremultiply(std::vector<uint8_t>& rgba) {
  for (size_t i = 0; i < rgba.size(); i += 4) {
    const int alpha = rgba[i + 3];
    // Without alpha no colour is left to recover, and at 255 it is unchanged. Below, a colour
    // greater than its alpha is held at 255: 200 at alpha 100 would give 510.
    if (alpha == 0 || alpha == 255) continue;
    for (int channel = 0; channel < 3; ++channel)
      rgba[i + channel] = uint8_t(std::min(255, (rgba[i + channel] * 255 + alpha / 2) / alpha));
  }
}

// To assign {} would keep the memory.
void Free(std::vector<uint8_t>& pixels) { std::vector<uint8_t>().swap(pixels); }

// In graphics memory no side is a power of two: software drivers treat these as a case of their own, and compile
// each program anew for every mix of both kinds, in the midst of a song.
int SideOnGpu(int side) {
  while (std::has_single_bit(unsigned(side)) && side < kMaxImageSide) ++side;
  // 256 becomes 257, and 1 becomes 3, since 2 is a power of two as well. 0 stays 0.
  return side;
}

// One framebuffer serves every texture that is drawn into; its stencil grows to the largest.
void BindFramebuffer(unsigned texture, int width, int height) {
  static unsigned framebuffer = 0, stencil = 0;
  static int stencilWidth = 0, stencilHeight = 0;
  if (!framebuffer) {
    glGenFramebuffers(1, &framebuffer);
    glGenRenderbuffers(1, &stencil);
  }
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  // Each side grows by itself and never shrinks: after 100 x 200 and 200 x 100 it is 200 x 200.
  if (width > stencilWidth || height > stencilHeight) {
    stencilWidth = std::max(stencilWidth, width);
    stencilHeight = std::max(stencilHeight, height);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, stencilWidth, stencilHeight);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
  }
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

}  // namespace

// The sides must be declared before `reach_` and `changed_`, which are computed from them. A width
// of 256 lies in 257 texels and reaches 256/257 of the way. All of it counts as changed, so that
// the first OnGpu uploads it.
Texture::Texture(int width, int height)
    : width_(std::clamp(width, 0, kMaxImageSide)),
      height_(std::clamp(height, 0, kMaxImageSide)),
      reach_{float(width_) / float(std::max(SideOnGpu(width_), 1)),
             float(height_) / float(std::max(SideOnGpu(height_), 1))},
      changed_{0, 0, width_, height_} {}

Texture* Texture::Make(int width, int height, const uint8_t* rgba) {
  auto* texture = new Texture(width, height);
  if (rgba) texture->SetPixels(0, 0, width, height, rgba);
  return texture;
}

// `first` has to be empty or the whole picture, since InMemory returns pixels that are there
// without a look at their number.
Texture* Texture::Make(int width, int height, std::function<Bitmap()> source, Bitmap first) {
  auto* texture = new Texture(width, height);
  texture->source_ = std::move(source);
  texture->pixels_ = std::move(first.rgba);
  return texture;
}

Texture* Texture::FromBytes(const void* bytes, size_t size) {
  std::string error;
  // A copy, because the source below decodes it again long after the caller's bytes may be gone.
  auto file = std::make_shared<std::string>(static_cast<const char*>(bytes), size);
  std::optional<Bitmap> image = DecodeImage(*file, error);
  if (!image) {
    Log::Error("Can't read a picture: " + error);
    return nullptr;
  }
  const auto again = [file] {
    std::string ignored;
    return DecodeImage(*file, ignored).value_or(Bitmap{});
  };
  return Make(image->width, image->height, again, std::move(*image));
}

Texture::~Texture() {
  if (name_) glDeleteTextures(1, &name_);
}

// Fills `pixels_` if it is empty. Too few pixels from the source are made up with zeros, and with
// neither source nor drawing all are transparent. Reading back leaves the framebuffer bound to
// this texture.
std::vector<uint8_t>& Texture::InMemory() const {
  if (!pixels_.empty()) return pixels_;
  if (source_) pixels_ = source_().rgba;
  pixels_.resize(size_t(width_) * height_ * 4);
  if (drawnInto_ && !pixels_.empty()) {
    BindFramebuffer(name_, width_, height_);
    glReadPixels(0, 0, width_, height_, GL_RGBA, GL_UNSIGNED_BYTE, pixels_.data());
    Unpremultiply(pixels_);
  }
  return pixels_;
}

std::vector<uint8_t> Texture::Pixels() const {
  if (!pixels_.empty()) return pixels_;
  // Pixels that were fetched just for this call are handed over rather than kept in memory twice.
  std::vector<uint8_t> pixels = std::move(InMemory());
  Free(pixels_);
  return pixels;
}

uint8_t* Texture::Edit() {
  // Comes first, since it needs the source or the graphics memory that the lines below give up.
  // From then on `pixels_` alone is right: a source would bring back the picture without the
  // edits.
  InMemory();
  Free(ready_);
  source_ = nullptr;
  drawnInto_ = false;
  return pixels_.data();
}

void Texture::Apply() { MarkChanged({0, 0, width_, height_}); }

void Texture::SetPixels(int x, int y, int width, int height, const uint8_t* rgba) {
  const int left = std::max(x, 0), right = std::min(x + width, width_);
  const int bottom = std::max(y, 0), top = std::min(y + height, height_);
  // Before Edit, which would drop the source for nothing.
  if (left >= right || bottom >= top) return;
  uint8_t* pixels = Edit();
  for (int row = bottom; row < top; ++row) {
    // Skips what was cut off: with x = -2 and a width of 5, each row starts at its third pixel and
    // 3 are copied.
    const uint8_t* from = rgba + (size_t(row - y) * width + (left - x)) * 4;
    std::copy_n(from, size_t(right - left) * 4, pixels + (size_t(row) * width_ + left) * 4);
  }
  MarkChanged({left, bottom, right - left, top - bottom});
}

void Texture::MarkChanged(Part part) const {
  // A height of 0 means that nothing is waiting. Otherwise the two become one rectangle around
  // both: single texels at (0, 0) and (9, 9) make it 10 x 10.
  if (changed_.height > 0) {
    const int right = std::max(part.x + part.width, changed_.x + changed_.width);
    const int top = std::max(part.y + part.height, changed_.y + changed_.height);
    part.x = std::min(part.x, changed_.x);
    part.y = std::min(part.y, changed_.y);
    part.width = right - part.x;
    part.height = top - part.y;
  }
  changed_ = part;
}

void Texture::ReleaseMemory() {
  // Without a source the pixels couldn't be had again.
  if (!source_) return;
  Free(pixels_);
  Free(ready_);
  if (name_) glDeleteTextures(1, &name_);
  name_ = 0;
  // Makes the next OnGpu ask the source and upload everything anew.
  changed_ = {0, 0, width_, height_};
}

// ---- On the graphics processor -----------------------------------------------------------------------

void Texture::Allocate(int width, int height) const {
  glGenTextures(1, &name_);
  glBindTexture(GL_TEXTURE_2D, name_);
  // This storage can't change its size later. The texture stays bound, which Send relies on.
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Texture::Upload() const {
  if (!Window::UseOpenGL() || width_ == 0) {
    // Or each OnGpu would try again.
    changed_ = {};
    return;
  }
  // Must come before `changed_` is emptied, as WaitsForSource looks at it. Pixels from a source
  // are the whole picture, and so is `changed_` then, because an edit would have dropped the
  // source.
  if (WaitsForSource()) ready_ = Maker()();
  const Part part = std::exchange(changed_, {});
  if (name_) {
    glBindTexture(GL_TEXTURE_2D, name_);
  } else {
    Allocate(SideOnGpu(width_), SideOnGpu(height_));
  }
  // Only the changed rectangle, its rows packed without gaps, as Send expects them.
  if (ready_.empty()) {
    const std::vector<uint8_t>& all = InMemory();
    const size_t rowSize = size_t(part.width) * 4;
    ready_.resize(rowSize * part.height);
    for (int row = 0; row < part.height; ++row)
      Premultiply(&all[(size_t(part.y + row) * width_ + part.x) * 4], rowSize, &ready_[row * rowSize]);
  }
  Send(part);
  Free(ready_);
  if (source_) Free(pixels_);
}

// What lies beyond the picture repeats its last column and row, since filters look there.
void Texture::Send(Part part) const {
  // Only a part that touches the edge has something to repeat. With 256 columns in 257, the turn x
  // = 0 sends them all and x = 1 sends column 255 again, to 256.
  const int beyondX = reach_.x < 1 && part.x + part.width == width_ ? SideOnGpu(width_) - width_ : 0;
  const int beyondY = reach_.y < 1 && part.y + part.height == height_ ? SideOnGpu(height_) - height_ : 0;
  // The repeated strips are narrower than the rows that they are taken from.
  glPixelStorei(GL_UNPACK_ROW_LENGTH, part.width);
  for (int y = 0; y <= beyondY; ++y)
    for (int x = 0; x <= beyondX; ++x) {
      const int left = x ? part.width - 1 : 0, bottom = y ? part.height - 1 : 0;
      glTexSubImage2D(GL_TEXTURE_2D, 0, part.x + left + x, part.y + bottom + y, part.width - left,
                      part.height - bottom, GL_RGBA, GL_UNSIGNED_BYTE,
                      &ready_[(size_t(bottom) * part.width + left) * 4]);
    }
  // OpenGL keeps this setting, and other uploads would read their rows wrongly.
  glPixelStorei(GL_UNPACK_ROW_LENGTH, 0);
}

std::function<Texture::Ready()> Texture::Maker() const {
  // Holds copies and not `this`, so it may outlast the texture. It needs a source: to call an
  // empty one throws.
  return [source = source_, size = size_t(width_) * height_ * 4] {
    Ready pixels = source().rgba;
    pixels.resize(size);
    Premultiply(pixels.data(), size, pixels.data());
    return pixels;
  };
}

void Texture::Take(Ready pixels) const {
  // Pixels that come too late, after an edit, a drawing or an upload, are dropped.
  if (WaitsForSource()) ready_ = std::move(pixels);
}

void Texture::AskSources(const std::vector<const Texture*>& textures) {
  // Each needs a source, and may be in the list just once, or two threads could fill the same
  // `ready_`.
  InParallel(textures.size(), [&textures](size_t i) { textures[i]->Take(textures[i]->Maker()()); });
}

void Texture::BeginDrawingInto() {
  const bool isNew = !name_ && !source_ && pixels_.empty();  // then nothing comes from main memory
  if (isNew) {
    changed_ = {};
    // Allocated at its exact size, without columns or rows beyond the picture.
    reach_ = {1, 1};
    Allocate(width_, height_);
  }
  // Uploads what is still waiting, so that the drawing goes on top of it.
  OnGpu();
  BindFramebuffer(name_, width_, height_);
  if (isNew) {
    // New storage has undefined contents.
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  // Neither may be left, or InMemory would return the picture from before the drawing.
  source_ = nullptr;
  Free(pixels_);
  drawnInto_ = true;
}

std::string Texture::ToPng() const { return EncodePng({width_, height_, Pixels()}); }

bool Texture::SavePng(const std::string& file) const {
  const std::string png = ToPng();
  if (png.empty()) Log::Error("Can't make a picture for " + file);
  return !png.empty() && Files::Write(file, png);
}
