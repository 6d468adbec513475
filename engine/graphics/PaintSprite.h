#pragma once
// Fills rectangles with sprites: as a whole, with unstretched edges, or again and again.

#include "engine/core/Fields.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Sprite.h"

NAMED_ENUM(SpriteShape, Whole, Sliced, Tiled)

struct SpritePaint {
  SpriteShape shape = SpriteShape::Whole;
  Rect rect;                // in the space that `place` leads from
  float pixelSize = 0.01f;  // of a source pixel in that space: for edges and tiles
  Color tint;
};

// `pixelsPerUnit`: pixels of the target to one unit of the painter's space.
void PaintSprite(Painter& painter, const Sprite& sprite, const Affine& place, const SpritePaint& paint,
                 float pixelsPerUnit);
