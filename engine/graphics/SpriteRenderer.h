#pragma once
// Shows a sprite at its object's place.

#include "engine/graphics/PaintSprite.h"
#include "engine/graphics/Renderer.h"
#include "engine/graphics/Sprite.h"

class SpriteRenderer : public Renderer {
 public:
  Ref<Sprite> sprite;
  Color color;
  bool flipX = false, flipY = false;
  SpriteShape shape = SpriteShape::Whole;
  Vec2 size{1, 1};  // in units, when sliced or tiled

  void Draw(Painter& painter, float pixelsPerUnit) override;
  // A point at the object's place without a sprite.
  Rect WorldBounds() const override;

  FIELDS_OF(Renderer, sprite, color, flipX, flipY, shape, size)

 private:
  Rect LocalRect() const;
  Affine Place() const;
};
