#pragma once
// Shows a sprite at its object's place.

#include "engine/graphics/PaintSprite.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Sprite.h"

class SpriteRenderer : public Renderer {
 public:
  Ref<Sprite> sprite;
  Color color;
  Color shade;  // of the moment, by whoever animates it: it multiplies `color`
  // What both have multiplied is moved by this, from -1 to 1 a channel: {1, 1, 1, 0} is all white, and
  // {-0.2, -0.2, -0.2, 0} darker. Materials with a shader leave it out.
  Color colorOffset{0, 0, 0, 0};
  bool flipX = false, flipY = false;
  SpriteShape shape = SpriteShape::Whole;
  Vec2 size{1, 1};  // in units, when sliced or tiled

  void Draw(Painter& painter, float pixelsPerUnit) override;
  // A point at the object's place without a sprite.
  Rect WorldBounds() const override;

  FIELDS_OF(Renderer, sprite, color, shade, colorOffset, flipX, flipY, shape, size)

 private:
  Rect LocalRect() const;
  Affine Place() const;
};
