/*
 * Reads sizes from picture files, decodes them into bitmaps, draws SVG text at a wanted size and
 * writes PNG. Encoded pictures pass ReadImageSize first, so size limits apply before any pixel
 * memory is taken; then PNG is stripped to its needed parts, JPEG is checked for its number of
 * scans, and GIF goes to its own decoder. The surfaces that SDL_image returns end in Finish, which
 * frees them and turns them into a Bitmap. SDL keeps the top row first and Bitmap the bottom row,
 * so rows are flipped on the way in and out.
 */
#include "engine/graphics/Bitmap.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <pugixml.hpp>
#include <span>
#include <sstream>

#include "engine/animation/Gif.h"

namespace {

constexpr int64_t kMostPixels = 1 << 24;  // of a file: 64 MB

struct FreeSurface {
  void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Lists of plain texts, since a drawing may still be made while the program ends.
bool IsIn(std::span<const std::string_view> list, std::string_view text) {
  return std::ranges::find(list, text) != list.end();
}

// Reads numbers of a file's head; past its end they are 0.
struct Head {
  std::string_view bytes;

  int Byte(size_t at) const { return at < bytes.size() ? uint8_t(bytes[at]) : 0; }
  int Little16(size_t at) const { return Byte(at) | Byte(at + 1) << 8; }
  int Big16(size_t at) const { return Byte(at) << 8 | Byte(at + 1); }
  // Widened before the shift, so that a value with its top bit set doesn't turn negative.
  int64_t Big32(size_t at) const { return int64_t(Big16(at)) << 16 | Big16(at + 2); }
};

struct Size64 {
  int64_t width = 0, height = 0;
};

// Walks the segments after the two opening bytes: 0xff, a marker, then a length that counts its
// own two bytes but not the marker. Stops at the first frame header, where height comes before
// width. Gives 0 x 0 when none is found, which ReadImageSize reports as damaged.
Size64 SizeOfJpeg(Head head) {
  for (size_t at = 2; at + 9 < head.bytes.size();) {
    if (head.Byte(at) != 0xff) return {};
    const int marker = head.Byte(at + 1);
    if (marker == 0xff) {  // filling
      ++at;
      continue;
    }
    const bool isFrame =
        marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
    if (isFrame) return {head.Big16(at + 7), head.Big16(at + 5)};
    at += 2 + head.Big16(at + 2);
  }
  return {};
}

// The parts that make the pixels; others may be packed texts that keep the library busy for minutes. Empty where
// one is missing: it takes what lies in its memory for that, and may search there for ever.
std::string PixelsOfPng(Head head) {
  constexpr std::string_view kParts[] = {"IHDR", "PLTE", "tRNS", "IDAT", "IEND"};
  std::string png(head.bytes.substr(0, 8));
  for (size_t at = 8; at + 12 <= head.bytes.size();) {
    // Length, name and checksum take 4 bytes each around the data: 13 bytes of data make a part of
    // 25.
    const size_t size = 12 + head.Big32(at);
    const std::string_view part = head.bytes.substr(at, size), name = part.substr(4, 4);
    // A part that runs past the end of the file leads to the empty answer.
    if (part.size() < size) break;
    if (IsIn(kParts, name)) png += part;
    if (name == "IEND") return png;
    at += size;
  }
  return {};
}

// Each scan of a JPEG goes over the whole picture, however few bytes it has.
bool HasFewScans(std::string_view jpeg, ImageSize size) {
  constexpr int64_t kMostScans = 100, kMostWork = 1 << 29;  // pixels; some tenths of a second
  int64_t scans = 0;
  // In a JPEG's packed data 0xff is followed by a zero or a restart marker, so this pair doesn't
  // turn up there by chance. Counting stops at 101.
  for (size_t at = 0; scans <= kMostScans && (at = jpeg.find("\xff\xda", at)) != jpeg.npos; at += 2) ++scans;
  // At 4096 x 4096 pixels this allows 32 scans; small pictures meet the limit of 100 first.
  return scans <= kMostScans && scans * size.width * size.height <= kMostWork;
}

// The source stays the caller's; a converted copy is freed here. Rows are copied one by one, both
// to flip them and because a surface's rows may be longer than their pixels.
Bitmap FromSurface(SDL_Surface* source) {
  Surface converted;
  const SDL_Surface* rgba = source;
  if (source->format->format != SDL_PIXELFORMAT_RGBA32) {
    converted.reset(SDL_ConvertSurfaceFormat(source, SDL_PIXELFORMAT_RGBA32, 0));
    rgba = converted.get();
  }
  if (!rgba) return {};
  Bitmap image{rgba->w, rgba->h, std::vector<uint8_t>(size_t(rgba->w) * rgba->h * 4)};
  const size_t row = size_t(image.width) * 4;
  for (int y = 0; y < image.height; ++y)
    std::memcpy(&image.rgba[(image.height - 1 - y) * row],
                static_cast<const uint8_t*>(rgba->pixels) + size_t(y) * rgba->pitch, row);
  return image;
}

// Takes the numbers of width and height; if one is missing, below 1 or a percentage, the viewBox
// decides. "0,0,64,32" gives 64 x 32. Numbers that can't be read leave 0 x 0.
ImageSize SizeOfSvg(pugi::xml_node root) {
  const pugi::xml_attribute wide = root.attribute("width"), high = root.attribute("height");
  const bool isShare = std::strchr(wide.value(), '%') || std::strchr(high.value(), '%');
  ImageSize size{wide.as_int(), high.as_int()};
  if (size.width < 1 || size.height < 1 || isShare) {
    std::string numbers = root.attribute("viewBox").value();
    std::ranges::replace(numbers, ',', ' ');
    std::istringstream box(numbers);
    float x, y, width = 0, height = 0;
    box >> x >> y >> width >> height;
    size = {int(width), int(height)};
  }
  return size;
}

// Takes ownership of the surface, which may be null after a failed load; SDL_image's message then
// becomes the error.
std::optional<Bitmap> Finish(SDL_Surface* loaded, std::string& error) {
  const Surface surface(loaded);
  if (surface) {
    Bitmap image = FromSurface(surface.get());
    if (!image.rgba.empty()) return image;
  }
  error = IMG_GetError();
  return {};
}

}  // namespace

std::optional<ImageSize> ReadImageSize(std::string_view bytes, std::string& error) {
  const Head head{bytes};
  Size64 size;
  if (bytes.starts_with("\x89PNG\r\n\x1a\n")) {
    // The signature, and the length and name of the first part, fill 16 bytes; width and height
    // follow.
    size = {head.Big32(16), head.Big32(20)};
  } else if (bytes.starts_with("\xff\xd8")) {
    size = SizeOfJpeg(head);
  } else if (bytes.starts_with("GIF8")) {
    size = {head.Little16(6), head.Little16(8)};
  } else {
    error = "neither PNG, JPEG nor GIF";
    return {};
  }
  if (size.width < 1 || size.height < 1) {
    error = "damaged picture";
    return {};
  }
  // The sides are tested before the product, so the product can't overflow. 8192 x 2048 is just
  // allowed, 8192 x 2049 is not.
  if (size.width > kMaxImageSide || size.height > kMaxImageSide || size.width * size.height > kMostPixels) {
    error =
        "picture of " + std::to_string(size.width) + " x " + std::to_string(size.height) + " is too large";
    return {};
  }
  return ImageSize{int(size.width), int(size.height)};
}

std::optional<Bitmap> DecodeImage(std::string_view bytes, std::string& error) {
  // Two threads must not be the first at one time.
  [[maybe_unused]] static const int formats = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  const std::optional<ImageSize> size = ReadImageSize(bytes, error);
  if (!size) return {};
  // The first byte is enough, as ReadImageSize let through just three signatures.
  if (bytes[0] == 'G') {
    Gif gif = DecodeFirstGifFrame(bytes);
    error = gif.error;
    return gif.frames.empty() ? std::nullopt : std::optional(std::move(gif.frames[0].image));
  }
  const bool isPng = bytes[0] == '\x89';
  const std::string png = isPng ? PixelsOfPng({bytes}) : "";
  if (isPng ? png.empty() : !HasFewScans(bytes, *size)) {
    error = isPng ? "damaged picture" : "picture with too many layers";
    return {};
  }
  // SDL reads this memory without copying it, so `png` has to live until the picture is loaded.
  if (isPng) bytes = png;
  SDL_RWops* source = SDL_RWFromConstMem(bytes.data(), int(bytes.size()));
  SDL_Surface* loaded = isPng ? IMG_LoadPNG_RW(source) : IMG_LoadJPG_RW(source);
  SDL_RWclose(source);
  return Finish(loaded, error);
}

ImageSize ReadSvgSize(std::string_view svg) {
  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  return SizeOfSvg(document.child("svg"));
}

std::optional<Bitmap> DrawSvg(const std::string& svg, int width, int height, std::string& error) {
  pugi::xml_document document;
  document.load_buffer(svg.data(), svg.size());
  pugi::xml_node root = document.child("svg");
  const ImageSize size = SizeOfSvg(root);
  if (size.width < 1 || size.height < 1) {
    error = "no SVG drawing with a size";
    return {};
  }
  // The drawing is told to be of that size, because the library's own scaling leaves a rim of half pixels.
  const auto set = [&root](const char* name, const std::string& value) {
    root.remove_attribute(name);
    root.append_attribute(name) = value.c_str();
  };
  // Fixes the drawing's own coordinates before its size is replaced. Without it a drawing of 32 x
  // 32 asked for at 64 x 64 would fill just a quarter.
  if (!root.attribute("viewBox"))
    set("viewBox", "0 0 " + std::to_string(size.width) + " " + std::to_string(size.height));
  set("width", std::to_string(width));
  set("height", std::to_string(height));
  set("preserveAspectRatio", "none");
  std::ostringstream text;
  document.save(text, "", pugi::format_raw);
  const std::string sized = text.str();
  SDL_RWops* source = SDL_RWFromConstMem(sized.data(), int(sized.size()));
  SDL_Surface* surface = IMG_LoadSVG_RW(source);
  SDL_RWclose(source);
  return Finish(surface, error);
}

std::string EncodePng(const Bitmap& image) {
  const size_t row = size_t(image.width) * 4;
  std::vector<uint8_t> topFirst(image.rgba.size());
  for (int y = 0; y < image.height; ++y)
    std::memcpy(&topFirst[y * row], &image.rgba[(image.height - 1 - y) * row], row);
  // The surface borrows the pixels of topFirst, which is declared earlier and so outlives it.
  const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(topFirst.data(), image.width, image.height, 32,
                                                           int(row), SDL_PIXELFORMAT_RGBA32));
  std::string png;
  // A stream that can't seek or be read; whatever the encoder writes is appended to the string
  // behind data1.
  SDL_RWops* out = SDL_AllocRW();
  out->hidden.unknown.data1 = &png;
  out->size = [](SDL_RWops*) -> Sint64 { return -1; };
  out->seek = [](SDL_RWops*, Sint64, int) -> Sint64 { return -1; };
  out->read = [](SDL_RWops*, void*, size_t, size_t) -> size_t { return 0; };
  out->write = [](SDL_RWops* to, const void* bytes, size_t size, size_t count) {
    static_cast<std::string*>(to->hidden.unknown.data1)
        ->append(static_cast<const char*>(bytes), size * count);
    return count;
  };
  out->close = [](SDL_RWops* rw) {
    SDL_FreeRW(rw);
    return 0;
  };
  // The 1 lets the library close the stream when done. After a failure the text is emptied, so
  // callers never get half a picture.
  if (!surface || IMG_SavePNG_RW(surface.get(), out, 1) != 0) png.clear();
  return png;
}
