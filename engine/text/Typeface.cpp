#include "engine/text/Typeface.h"

#include <SDL_ttf.h>

#include <fstream>
#include <map>
#include <memory>
#include <vector>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/text/Utf8.h"

namespace {

constexpr int kMeasureSize = 512;

// Where Debian keeps the fonts that the game depends on.
constexpr const char* kSystemFolders[] = {"/usr/share/fonts/truetype/dejavu/",
                                          "/usr/share/fonts/truetype/wqy/"};

bool ReadFontFile(const std::string& file, std::string& bytes) {
  if (file.find('/') != std::string::npos) return false;
  if (Resources::Library().Source().Read("Fonts/" + file, bytes)) return true;
  for (const char* folder : kSystemFolders) {
    std::ifstream stream(folder + file, std::ios::binary);
    if (!stream) continue;
    bytes.assign(std::istreambuf_iterator<char>(stream), {});
    return true;
  }
  return false;
}

TTF_Font* OpenAt(const std::string& bytes, int size) {
  TTF_Font* font = TTF_OpenFontRW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1, size);
  // Upright strokes keep their place, so that widths agree at every size.
  if (font) TTF_SetFontHinting(font, TTF_HINTING_LIGHT);
  return font;
}

// Closed before the font library itself.
std::map<std::string, std::unique_ptr<Typeface>> faces;

OnReset reset([] {
  faces.clear();
  if (TTF_WasInit()) TTF_Quit();
});

uint64_t Key(char32_t character, int size, bool bold, int outline) {
  return uint64_t(character) | uint64_t(size) << 24 | uint64_t(outline) << 40 | uint64_t(bold) << 56;
}

}  // namespace

Typeface* Typeface::Open(const std::string& file) {
  auto [entry, isNew] = faces.try_emplace(file);
  if (!isNew) return entry->second.get();
  if (!TTF_WasInit()) TTF_Init();
  std::unique_ptr<Typeface> face(new Typeface);
  if (!ReadFontFile(file, face->bytes_)) {
    Log::Error("Font file not found: " + file);
    return nullptr;
  }
  face->measure_ = OpenAt(face->bytes_, kMeasureSize);
  face->paint_ = OpenAt(face->bytes_, kMeasureSize);
  if (!face->measure_ || !face->paint_) {
    Log::Error("Not a font: " + file + ": " + TTF_GetError());
    return nullptr;
  }
  entry->second = std::move(face);
  return entry->second.get();
}

Typeface::~Typeface() {
  if (measure_) TTF_CloseFont(measure_);
  if (paint_) TTF_CloseFont(paint_);
}

bool Typeface::Has(char32_t character) const { return TTF_GlyphIsProvided32(measure_, character); }

float Typeface::Advance(char32_t character, bool bold) {
  auto [entry, isNew] = advances_.try_emplace(Key(character, 0, bold, 0));
  if (isNew) {
    int advance = 0;
    TTF_SetFontStyle(measure_, bold ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL);
    TTF_GlyphMetrics32(measure_, character, nullptr, nullptr, nullptr, nullptr, &advance);
    entry->second = float(advance) / kMeasureSize;
  }
  return entry->second;
}

int Typeface::MeasuredWidth(std::u32string_view text) const {
  std::string utf8;
  for (char32_t character : text) AppendCharacter(utf8, character);
  int width = 0;
  TTF_SizeUTF8(measure_, utf8.c_str(), &width, nullptr);
  return width;
}

float Typeface::Kerning(char32_t left, char32_t right) {
  // Ideographs stand in squares of their own.
  if (left >= 0x2E80 || right >= 0x2E80) return 0;
  auto [entry, isNew] = kernings_.try_emplace(uint64_t(left) << 32 | right);
  if (isNew) {
    TTF_SetFontStyle(measure_, TTF_STYLE_NORMAL);
    // Bars at both ends, since the width of a text leaves out the empty margins of its outer characters.
    const auto width = [this](std::u32string text) { return MeasuredWidth(U"|" + text + U"|"); };
    const std::u32string l(1, left), r(1, right);
    entry->second = float(width(l + r) - width(l) - width(r) + width(U"")) / kMeasureSize;
  }
  return entry->second;
}

const GlyphPicture& Typeface::Picture(char32_t character, int size, bool bold, int outline) {
  if (generation_ != GlyphAtlas::Generation()) {
    pictures_.clear();
    generation_ = GlyphAtlas::Generation();
  }
  auto [entry, isNew] = pictures_.try_emplace(Key(character, size, bold, outline));
  if (isNew) Paint(entry->second, character, size, bold, outline);
  return entry->second;
}

void Typeface::Paint(GlyphPicture& picture, char32_t character, int size, bool bold, int outline) {
  TTF_SetFontSize(paint_, size);
  TTF_SetFontStyle(paint_, bold ? TTF_STYLE_BOLD : TTF_STYLE_NORMAL);
  TTF_SetFontOutline(paint_, 0);
  int left = 0;
  TTF_GlyphMetrics32(paint_, character, &left, nullptr, nullptr, nullptr, nullptr);
  // The pen's place in the painted surface.
  const int penX = std::max(0, -left) + outline;
  const int penY = TTF_FontAscent(paint_) + outline;
  TTF_SetFontOutline(paint_, outline);
  SDL_Surface* surface = TTF_RenderGlyph32_Blended(paint_, character, {255, 255, 255, 255});
  if (!surface) return;

  auto alphaAt = [surface](int x, int y) {
    return uint8_t(
        reinterpret_cast<const uint32_t*>(static_cast<char*>(surface->pixels) + y * surface->pitch)[x] >> 24);
  };
  int x0 = surface->w, x1 = 0, y0 = surface->h, y1 = 0;
  for (int y = 0; y < surface->h; ++y) {
    for (int x = 0; x < surface->w; ++x) {
      if (!alphaAt(x, y)) continue;
      x0 = std::min(x0, x);
      x1 = std::max(x1, x + 1);
      y0 = std::min(y0, y);
      y1 = std::max(y1, y + 1);
    }
  }
  const int width = x1 - x0, height = y1 - y0;
  if (width > 0 && height > 0 && width <= GlyphAtlas::kLargest && height <= GlyphAtlas::kLargest) {
    std::vector<uint8_t> pixels(size_t(width) * height * 4, 255);
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) pixels[(size_t(y) * width + x) * 4 + 3] = alphaAt(x0 + x, y1 - 1 - y);
    GlyphAtlas::Add(picture, width, height, pixels.data());
    picture.box = {float(x0 - penX), float(penY - y1), float(width), float(height)};
  }
  SDL_FreeSurface(surface);
}
