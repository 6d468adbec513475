#include "engine/graphics/SpriteRenderer.h"

#include "engine/scene/SceneObject.h"

REGISTER(SpriteRenderer);

Rect SpriteRenderer::LocalRect() const {
  if (!sprite) return {};
  if (shape == SpriteShape::Whole) return sprite->LocalRect();
  return {-sprite->pivot.x * size.x, -sprite->pivot.y * size.y, size.x, size.y};
}

Affine SpriteRenderer::Place() const {
  const Affine& world = Object()->ToWorld();
  if (!flipX && !flipY) return world;
  return world * Affine{flipX ? -1.f : 1.f, 0, 0, flipY ? -1.f : 1.f, 0, 0};
}

void SpriteRenderer::Draw(Painter& painter, float pixelsPerUnit) {
  if (!sprite || color.a <= 0) return;
  PaintSprite(painter, *sprite, Place(), {shape, LocalRect(), 1 / sprite->pixelsPerUnit, color},
              pixelsPerUnit);
}

Rect SpriteRenderer::WorldBounds() const { return Place().Bounds(LocalRect()); }
