#pragma once
// A picture to show: part of a texture, or an SVG drawing that is rendered at the size the screen needs.

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

class Sprite : public Asset {
 public:
  Vec2 pivot{0.5f, 0.5f};     // 0 to 1, from the lower left
  float pixelsPerUnit = 100;  // pixels of the source to one unit of the world
  // Left, bottom, right and top margin in source pixels that stay unstretched in a sliced image.
  Rect border;

  // In pixels of the source.
  virtual Vec2 Size() const = 0;
  struct Picture {
    const Texture* texture;
    Rect uv;
  };
  // `scale`: how many pixels of the screen one pixel of the source covers.
  virtual Picture At(float scale = 1) const = 0;

  // The part of the texture in pixels, from the lower left; all of it by default.
  static Sprite* Make(Ref<Texture> texture, Rect part = {}, Vec2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100);
};
