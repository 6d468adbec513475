#include "engine/text/Typeface.h"

#include <map>
#include <memory>
#include <vector>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Unicode.h"
#include "engine/storage/Files.h"

namespace {

constexpr int kMeasureSize = 512;

// Where Debian keeps the fonts that the game depends on.
constexpr const char* kSystemFolders[] = {"/usr/share/fonts/truetype/dejavu/",
                                          "/usr/share/fonts/truetype/wqy/"};

bool ReadFontFile(const std::string& file, std::string& bytes) {
  if (file.find('/') != std::string::npos) return false;
  if (Resources::Library().Source().Read("Fonts/" + file, bytes)) return true;
  for (const char* folder : kSystemFolders) {
    std::optional<std::string> read = Files::Read(folder + file);
    if (!read) continue;
    bytes = std::move(*read);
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

// These stand in squares of their own, with room to grow.
bool IsIdeograph(char32_t c) { return c >= 0x2E80; }

// ---- Pictures of characters --------------------------------------------------------------------------

// How much a bold character grows on each side, in shares of the font size.
constexpr float kBoldness = 0.025f;

// How far each pixel is covered, from the bottom row up. Left and bottom count from the pen on the baseline.
struct Coverage {
  int left = 0, bottom = 0, width = 0, height = 0;
  std::vector<uint8_t> alpha;

  int At(int x, int y) const {
    x -= left;
    y -= bottom;
    return x < 0 || y < 0 || x >= width || y >= height ? 0 : alpha[size_t(y) * width + x];
  }
};

// With an outline, only the line around the character is sure to be covered.
Coverage Render(TTF_Font* font, char32_t character, int size, int outline) {
  TTF_SetFontSize(font, size);
  TTF_SetFontOutline(font, 0);
  int leftOfPen = 0;
  TTF_GlyphMetrics32(font, character, &leftOfPen, nullptr, nullptr, nullptr, nullptr);
  // The pen's place in the surface.
  const int penX = std::max(0, -leftOfPen) + outline, penY = TTF_FontAscent(font) + outline;
  TTF_SetFontOutline(font, outline);
  SDL_Surface* surface = TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255});
  if (!surface) return {};

  const auto alphaAt = [surface](int x, int y) {
    const char* row = static_cast<const char*>(surface->pixels) + y * surface->pitch;
    return uint8_t(reinterpret_cast<const uint32_t*>(row)[x] >> 24);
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
  Coverage coverage;
  if (x0 < x1) {
    coverage = {x0 - penX, penY - y1, x1 - x0, y1 - y0, {}};
    for (int y = y1 - 1; y >= y0; --y)
      for (int x = x0; x < x1; ++x) coverage.alpha.push_back(alphaAt(x, y));
  }
  SDL_FreeSurface(surface);
  return coverage;
}

int FloorDivide(int a, int b) { return a >= 0 ? a / b : -((-a + b - 1) / b); }

// The character with a thin line around it. Since that is thinner than a pixel in small texts, both are
// painted several times as large, and then made smaller.
Coverage RenderBold(TTF_Font* font, char32_t character, int size, int outline) {
  const int fine = size < 100 ? 4 : 1;
  const int line = std::max(1, int(std::lround(size * fine * kBoldness))) + outline * fine;
  const Coverage inside = Render(font, character, size * fine, 0),
                 around = Render(font, character, size * fine, line);
  if (around.width == 0) return {};
  Coverage small;
  small.left = FloorDivide(around.left, fine);
  small.bottom = FloorDivide(around.bottom, fine);
  small.width = -FloorDivide(-(around.left + around.width), fine) - small.left;
  small.height = -FloorDivide(-(around.bottom + around.height), fine) - small.bottom;
  for (int y = small.bottom; y < small.bottom + small.height; ++y) {
    for (int x = small.left; x < small.left + small.width; ++x) {
      int sum = 0;
      for (int fineY = y * fine; fineY < (y + 1) * fine; ++fineY)
        for (int fineX = x * fine; fineX < (x + 1) * fine; ++fineX)
          sum += std::max(inside.At(fineX, fineY), around.At(fineX, fineY));
      small.alpha.push_back(uint8_t(sum / (fine * fine)));
    }
  }
  return small;
}

// ---- Open fonts --------------------------------------------------------------------------------------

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
    TTF_GlyphMetrics32(measure_, character, nullptr, nullptr, nullptr, nullptr, &advance);
    entry->second = float(advance) / kMeasureSize + (bold && !IsIdeograph(character) ? 2 * kBoldness : 0);
  }
  return entry->second;
}

int Typeface::MeasuredWidth(std::u32string_view text) const {
  int width = 0;
  TTF_SizeUTF8(measure_, ToUtf8(text).c_str(), &width, nullptr);
  return width;
}

float Typeface::Kerning(char32_t left, char32_t right) {
  if (IsIdeograph(left) || IsIdeograph(right)) return 0;
  auto [entry, isNew] = kernings_.try_emplace(uint64_t(left) << 32 | right);
  if (isNew) {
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
  const Coverage coverage =
      bold ? RenderBold(paint_, character, size, outline) : Render(paint_, character, size, outline);
  if (coverage.width == 0 || std::max(coverage.width, coverage.height) > GlyphAtlas::kLargest) return;
  std::vector<uint8_t> pixels(coverage.alpha.size() * 4, 255);
  for (size_t i = 0; i < coverage.alpha.size(); ++i) pixels[i * 4 + 3] = coverage.alpha[i];
  GlyphAtlas::Add(picture, coverage.width, coverage.height, pixels.data());
  picture.box = {float(coverage.left), float(coverage.bottom), float(coverage.width), float(coverage.height)};
}
