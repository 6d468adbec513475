#pragma once
// A picture to show: part of a texture, or an SVG drawing that is rendered at the size the screen needs.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "engine/graphics/Texture.h"

// By path it is an .svg, .png or .jpg, or JSON of the class TextureSprite. An SVG says the fields below in
// the attributes data-pivot="0.5 0", data-pixels-per-unit="100" and data-border="20 20 20 20" of its <svg>.
// It is drawn anew when it is seen more than a tenth larger than before; data-stretch="2" lets it grow to twice
// the size first, but not for longer than a second.
// What fills a place with one colour is better given that size, as a sliced sprite, than scaled up to it.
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

  // The sprite in units, around its pivot.
  Rect LocalRect() const {
    const Vec2 size = Size() / pixelsPerUnit;
    return {-pivot.x * size.x, -pivot.y * size.y, size.x, size.y};
  }

  // The part of the texture in pixels, from the lower left; all of it by default.
  static Sprite* Make(Ref<Texture> texture, Rect part = {}, Vec2 pivot = {0.5f, 0.5f},
                      float pixelsPerUnit = 100);
};

class TextureSprite : public Sprite {
 public:
  Ref<Texture> texture;
  Rect part;  // in pixels, from the lower left; empty: all of it

  Vec2 Size() const override;
  Picture At(float scale) const override;
  void ReleaseMemory() override;
  void Decode() override;

  // The texture goes with the sprite.
  void Own(std::unique_ptr<Texture> texture);

  FIELDS(texture, part, pivot, pixelsPerUnit, border)

 private:
  std::unique_ptr<Texture> own_;
};

// Many sprites in one texture. "Sheets/notes#left" is the path of one in it.
class SpriteSheet : public Asset {
 public:
  struct Part {
    std::string name;
    Rect part;
    Vec2 pivot{0.5f, 0.5f};
    Rect border;

    FIELDS(name, part, pivot, border)
  };

  Ref<Texture> texture;
  float pixelsPerUnit = 100;
  std::vector<Part> parts;

  ~SpriteSheet() override;
  void Loaded() override;
  Asset* Inner(std::string_view name) const override;
  const std::vector<Ref<Sprite>>& Sprites() const { return sprites_; }  // in the order of the parts
  Sprite* Find(std::string_view name) const;

  FIELDS(texture, pixelsPerUnit, parts)

 private:
  std::vector<Ref<Sprite>> sprites_;
};
