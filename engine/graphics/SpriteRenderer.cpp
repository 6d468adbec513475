/*
 * Works out a sprite's place, size and tint for PaintSprite. Draw and WorldBounds both build on
 * Place and LocalRect, so a flip or another size changes the two alike.
 */
#include "engine/graphics/SpriteRenderer.h"

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(SpriteRenderer);

Rect SpriteRenderer::LocalRect() const {
  if (!sprite) return {};
  if (shape == SpriteShape::Whole) return sprite->LocalRect();
  return {-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y};
}

Affine SpriteRenderer::Place() const {
  const Affine& world = Object()->ToWorld();
  if (!flipX && !flipY) return world;
  // The flip comes before the object's own transform, and so mirrors the sprite around its pivot.
  return world * Affine{flipX ? -1.f : 1.f, 0, 0, flipY ? -1.f : 1.f, 0, 0};
}

void SpriteRenderer::Draw(Painter& painter, float pixelsPerUnit) {
  // A picture's own alpha is its shape, so that only the shape gets more or less of it.
  const Color shaded = color * shade, tint = shaded.WithAlpha(shaded.a + colorOffset.a);
  if (!sprite || tint.a <= 0) return;
  const bool hasOffset = colorOffset != Color{0, 0, 0, 0};
  if (hasOffset) painter.Add(colorOffset);
  PaintSprite(painter, *sprite, Place(), {shape, LocalRect(), 1 / sprite->pixelsPerUnit, tint},
              pixelsPerUnit);
  // The painter keeps the offset until told otherwise, and would shift the colours of whatever
  // comes next.
  if (hasOffset) painter.Add({0, 0, 0, 0});
}

Rect SpriteRenderer::WorldBounds() const { return Place().Bounds(LocalRect()); }
