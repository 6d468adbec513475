#include "engine/text/GlyphAtlas.h"

#include <vector>

#include "engine/assets/Resources.h"
#include "engine/core/Stage.h"

namespace GlyphAtlas {
namespace {

constexpr int kWidth = 1024, kHeight = 256;  // of a page; higher where a picture needs it
constexpr size_t kMostPages = 32;
constexpr int kGap = 1;  // keeps neighbours apart when drawn between pixels

// Filled row by row; a row is as high as its highest picture.
struct Page {
  Ref<Texture> texture;
  int x = kGap, y = kGap, rowHeight = 0;

  bool MakeRoom(int width, int height) {
    if (x + width + kGap > kWidth) {
      x = kGap;
      y += rowHeight + kGap;
      rowHeight = 0;
    }
    return y + height + kGap <= texture->Height();
  }
};

std::vector<Page> pages;
int generation = 0;

void DropAll() {
  for (Page& page : pages) Resources::Unload(page.texture.Get());
  pages.clear();
  ++generation;
}

OnReset reset([] {
  pages.clear();
  ++generation;
});

}  // namespace

void Add(GlyphPicture& picture, int width, int height, const uint8_t* rgba) {
  if (pages.empty() || !pages.back().MakeRoom(width, height)) {
    pages.push_back({Texture::Make(kWidth, std::max(kHeight, height + 2 * kGap))});
  }
  Page& page = pages.back();
  page.texture->SetPixels(page.x, page.y, width, height, rgba);
  picture.texture = page.texture.Get();
  const float pageHeight = float(page.texture->Height());
  picture.uv = {float(page.x) / kWidth, float(page.y) / pageHeight, float(width) / kWidth,
                float(height) / pageHeight};
  page.x += width + kGap;
  page.rowHeight = std::max(page.rowHeight, height);
}

int Generation() { return generation; }

void Trim() {
  if (pages.size() > kMostPages) DropAll();
}

}  // namespace GlyphAtlas
