#include "engine/text/GlyphAtlas.h"

#include <vector>

#include "engine/assets/Resources.h"
#include "engine/core/Stage.h"

namespace GlyphAtlas {
namespace {

constexpr int kPageSize = 1024;
constexpr size_t kMostPages = 8;
constexpr int kGap = 1;  // keeps neighbours apart when drawn between pixels

// Filled row by row; a row is as high as its highest picture.
struct Page {
  Ref<Texture> texture;
  int x = kGap, y = kGap, rowHeight = 0;

  bool MakeRoom(int width, int height) {
    if (x + width + kGap > kPageSize) {
      x = kGap;
      y += rowHeight + kGap;
      rowHeight = 0;
    }
    return y + height + kGap <= kPageSize;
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
    pages.push_back({Texture::Make(kPageSize, kPageSize)});
  }
  Page& page = pages.back();
  page.texture->SetPixels(page.x, page.y, width, height, rgba);
  constexpr float kShare = 1.f / kPageSize;
  picture.texture = page.texture.Get();
  picture.uv = {page.x * kShare, page.y * kShare, width * kShare, height * kShare};
  page.x += width + kGap;
  page.rowHeight = std::max(page.rowHeight, height);
}

int Generation() { return generation; }

void Trim() {
  if (pages.size() > kMostPages) DropAll();
}

}  // namespace GlyphAtlas
