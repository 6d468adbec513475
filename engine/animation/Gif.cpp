#include "engine/animation/Gif.h"

#include <algorithm>
#include <array>

#include "engine/graphics/Shrink.h"

namespace {

// Of a picture: 16 MB.
constexpr size_t kMostPixels = 1 << 22;
// Gone over for all frames, seen or not: one may be larger than the picture. Some tenths of a second.
constexpr size_t kMostWork = 1 << 27;
constexpr size_t kForAnyFrame = 1 << 14;
// Files that name no time, or next to none, mean this; so do browsers.
constexpr float kUsualTime = 0.1f;

using Palette = std::array<uint8_t, 256 * 3>;

struct Area {
  int x, y, width, height;
};

constexpr int kMostCodes = 4096;

struct Code {
  uint16_t before;  // all but its last number
  uint16_t length;
  uint8_t last;
};

// What the extension before a picture says about it.
struct FrameInfo {
  enum Disposal { Keep = 1, Clear = 2, Restore = 3 };
  int disposal = 0;
  int transparent = -1;
  float seconds = kUsualTime;
};

class Decoder {
 public:
  explicit Decoder(std::string_view file) : file_(file) {}

  GifOutline Outline() {
    isOutline_ = true;
    ReadHeader();
    while (error_.empty() && ReadBlock()) {
    }
    if (error_.empty() && frameCount_ == 0) error_ = "it has no picture";
    return {{width_, height_}, frameCount_, work_, error_};
  }

  Gif Run(float scale, const std::function<bool()>& isWanted, size_t mostFrames = kMostWork) {
    gif_.scale = scale;
    ReadHeader();
    while (error_.empty() && frameCount_ < mostFrames && ReadBlock())
      if (isWanted && !isWanted()) error_ = "nobody waits for it";
    if (error_.empty() && gif_.frames.empty()) error_ = "it has no picture";
    if (!error_.empty()) gif_.frames.clear();
    gif_.error = error_;
    return std::move(gif_);
  }

 private:
  // ---- Bytes; beyond the end they are 0, and an error ----
  int Byte() {
    if (at_ < file_.size()) return uint8_t(file_[at_++]);
    if (error_.empty()) error_ = "the file breaks off";
    return 0;
  }
  int Word() {
    const int low = Byte();
    return low | Byte() << 8;
  }
  void SkipSubBlocks() {
    while (const int size = Byte()) at_ += size;
  }

  void ReadHeader() {
    if (!file_.starts_with("GIF87a") && !file_.starts_with("GIF89a")) {
      error_ = "this is no GIF";
      return;
    }
    at_ = 6;
    width_ = Word();
    height_ = Word();
    const int flags = Byte();
    at_ += 2;  // background colour, which nobody heeds, and aspect
    if (flags & 0x80) ReadPalette(flags, palette_);
    const size_t pixels = size_t(width_) * height_;
    if (error_.empty() && (pixels == 0 || pixels > kMostPixels)) error_ = "it has an impossible size";
    if (error_.empty() && !isOutline_) canvas_.rgba.resize(pixels * 4);
    canvas_.width = width_;
    canvas_.height = height_;
  }

  void ReadPalette(int flags, Palette& palette) {
    for (int i = 0; i < (2 << (flags & 7)) * 3; ++i) palette[i] = uint8_t(Byte());
  }

  // False at the end of the file. Many files lack the last byte, which says so.
  bool ReadBlock() {
    if (at_ >= file_.size()) return false;
    switch (Byte()) {
      case 0x21: return ReadExtension(), true;
      case 0x2C: return ReadFrame(), true;
      case 0x3B: return false;
      case 0: return true;  // filling
      default: error_ = "it holds an unknown block"; return false;
    }
  }

  void ReadExtension() {
    if (Byte() != 0xF9) return SkipSubBlocks();
    Byte();  // size, always 4
    const int flags = Byte(), hundredths = Word(), transparent = Byte();
    next_.disposal = flags >> 2 & 7;
    next_.transparent = flags & 1 ? transparent : -1;
    next_.seconds = hundredths > 1 ? float(hundredths) / 100 : kUsualTime;
    SkipSubBlocks();
  }

  void ReadFrame() {
    Area area;
    area.x = Word();
    area.y = Word();
    area.width = Word();
    area.height = Word();
    const int flags = Byte();
    Palette palette = palette_;
    if (flags & 0x80) ReadPalette(flags, palette);
    const size_t pixels = size_t(area.width) * area.height;
    work_ += pixels + size_t(width_) * height_ + kForAnyFrame;
    if (pixels > kMostPixels || work_ > kMostWork) error_ = "it is too large";
    if (!error_.empty()) return;
    ++frameCount_;
    if (isOutline_) {
      Byte();
      return SkipSubBlocks();
    }

    indices_.assign(pixels, next_.transparent < 0 ? 0 : uint8_t(next_.transparent));
    ReadIndices();
    if (!error_.empty()) return;
    if (next_.disposal == FrameInfo::Restore) before_ = canvas_;
    Paint(area, palette, flags & 0x40);
    gif_.frames.push_back({Scaled(), next_.seconds});
    if (next_.disposal == FrameInfo::Restore) canvas_ = before_;
    if (next_.disposal == FrameInfo::Clear) Clear(area);
    next_ = {};
  }

  Bitmap Scaled() const { return gif_.scale < 1 ? Shrink(canvas_, gif_.scale) : canvas_; }

  // Unpacks the colour numbers of a frame. A code stands for an earlier one with one more number behind it.
  void ReadIndices() {
    const int plainBits = Byte();
    if (plainBits < 1 || plainBits > 8) error_ = "its packing is unknown";
    if (!error_.empty()) return;
    const int clear = 1 << plainBits, end = clear + 1;
    for (int i = 0; i < clear; ++i) codes_[i] = {0, 1, uint8_t(i)};

    int bits = plainBits + 1, next = end + 1, previous = -1;
    bits_ = bitCount_ = blockLeft_ = 0;
    for (size_t written = 0; written < indices_.size();) {
      const int code = ReadCode(bits);
      if (code < 0) return;  // the rest stays empty
      if (code == end) break;
      if (code == clear) {
        bits = plainBits + 1;
        next = end + 1;
        previous = -1;
        continue;
      }
      if (code > next || (previous < 0 && code > end)) {
        error_ = "its pixels are garbled";
        return;
      }
      if (previous >= 0 && next < kMostCodes) {
        // Its last number is the first of what comes now, which may be this very code.
        codes_[next] = {uint16_t(previous), uint16_t(codes_[previous].length + 1), 0};
        codes_[next].last = FirstOf(code == next ? previous : code);
        if (++next == 1 << bits && bits < 12) ++bits;
      } else if (code == next) {
        error_ = "its pixels are garbled";
        return;
      }
      Write(code, written);
      written += codes_[code].length;
      previous = code;
    }
    at_ += blockLeft_;
    SkipSubBlocks();
  }

  // Below 0 at the end of the frame's data.
  int ReadCode(int bits) {
    while (bitCount_ < bits) {
      if (blockLeft_ == 0) blockLeft_ = Byte();
      if (blockLeft_ == 0) return -1;
      bits_ |= uint32_t(Byte()) << bitCount_;
      bitCount_ += 8;
      --blockLeft_;
    }
    const int code = int(bits_ & ((1u << bits) - 1));
    bits_ >>= bits;
    bitCount_ -= bits;
    return code;
  }

  uint8_t FirstOf(int code) const {
    while (codes_[code].length > 1) code = codes_[code].before;
    return codes_[code].last;
  }

  void Write(int code, size_t place) {
    for (size_t i = place + codes_[code].length; i > place; code = codes_[code].before)
      if (--i < indices_.size()) indices_[i] = codes_[code].last;
  }

  void Paint(const Area& area, const Palette& palette, bool interlaced) {
    int row = 0, step = interlaced ? 8 : 1, pass = 0;
    for (int i = 0; i < area.height; ++i) {
      const int y = area.y + row;
      for (int x = 0; x < std::min(area.width, width_ - area.x) && y < height_; ++x) {
        const int index = indices_[size_t(i) * area.width + x];
        if (index == next_.transparent) continue;
        uint8_t* pixel = PixelAt(area.x + x, y);
        std::copy_n(&palette[index * 3], 3, pixel);
        pixel[3] = 255;
      }
      row += step;
      while (interlaced && row >= area.height && pass < 3) {
        static constexpr int kFirst[] = {4, 2, 1}, kStep[] = {8, 4, 2};
        row = kFirst[pass];
        step = kStep[pass++];
      }
    }
  }

  void Clear(const Area& area) {
    for (int y = area.y; y < std::min(area.y + area.height, height_); ++y)
      if (area.x < width_) std::fill_n(PixelAt(area.x, y), std::min(area.width, width_ - area.x) * 4, 0);
  }

  // The canvas has its bottom row first.
  uint8_t* PixelAt(int x, int y) { return &canvas_.rgba[(size_t(height_ - 1 - y) * width_ + x) * 4]; }

  std::string_view file_;
  bool isOutline_ = false;  // reads how large it all is, and unpacks nothing
  size_t at_ = 0;
  std::string error_;
  int width_ = 0, height_ = 0;
  Gif gif_;
  Palette palette_{};
  FrameInfo next_;
  size_t frameCount_ = 0, work_ = 0;
  Bitmap canvas_, before_;
  std::vector<uint8_t> indices_;
  std::array<Code, kMostCodes> codes_;
  uint32_t bits_ = 0;  // read, but not yet used
  int bitCount_ = 0;
  int blockLeft_ = 0;
};

}  // namespace

GifOutline OutlineGif(std::string_view file) { return Decoder(file).Outline(); }

Gif DecodeGif(std::string_view file, float scale, const std::function<bool()>& isWanted) {
  return Decoder(file).Run(scale, isWanted);
}

Gif DecodeFirstGifFrame(std::string_view file) { return Decoder(file).Run(1, {}, 1); }
