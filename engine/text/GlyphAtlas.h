#pragma once
// Pictures of single characters, packed into a few large textures that all text draws with.

#include <cstdint>

#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

struct GlyphPicture {
  const Texture* texture = nullptr;  // none: there is nothing to see
  Rect uv;
  Rect box;  // in pixels around the pen on the baseline
};

namespace GlyphAtlas {

// No wider or higher than this.
constexpr int kLargest = 1000;

// `rgba` from the bottom row up.
void Add(GlyphPicture& picture, int width, int height, const uint8_t* rgba);
// Counts up when all pictures were dropped, because they had become too many.
int Generation();
// Drops them in that case. Only between two frames, since a frame may still have to draw what it asked for.
void Trim();

}  // namespace GlyphAtlas
