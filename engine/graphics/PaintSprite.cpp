#include "engine/graphics/PaintSprite.h"

#include <algorithm>
#include <cmath>

namespace {

// Along one side: a picture of one pixel must not stop the game. Larger tiles fill the rest.
constexpr float kMostTiles = 100;

Rect PartOf(const Rect& whole, float left, float bottom, float right, float top) {
  return {whole.x + whole.width * left, whole.y + whole.height * bottom, whole.width * (right - left),
          whole.height * (top - bottom)};
}

// Where the columns (or rows) of a sliced sprite begin and end.
struct Cuts {
  float place[4], source[4];  // along the rectangle, and as shares of the sprite
};

Cuts Cut(float start, float length, float low, float high, float pixelSize, float sourceLength) {
  float lowLength = low * pixelSize, highLength = high * pixelSize;
  if (const float both = lowLength + highLength; both > length && both > 0) {
    lowLength *= length / both;
    highLength *= length / both;
  }
  return {{start, start + lowLength, start + length - highLength, start + length},
          {0, low / sourceLength, 1 - high / sourceLength, 1}};
}

void PaintSliced(Painter& painter, const Sprite& sprite, const Sprite::Picture& picture, const Affine& place,
                 const SpritePaint& paint) {
  const Rect& rect = paint.rect;
  const Rect& border = sprite.border;  // left, bottom, right, top
  const Vec2 size = sprite.Size();
  const Cuts x = Cut(rect.x, rect.width, border.x, border.width, paint.pixelSize, size.x);
  const Cuts y = Cut(rect.y, rect.height, border.y, border.height, paint.pixelSize, size.y);
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Rect part{x.place[column], y.place[row], x.place[column + 1] - x.place[column],
                      y.place[row + 1] - y.place[row]};
      if (part.width <= 0 || part.height <= 0) continue;
      painter.Quad(
          picture.texture, place, part,
          PartOf(picture.uv, x.source[column], y.source[row], x.source[column + 1], y.source[row + 1]),
          paint.tint);
    }
  }
}

void PaintTiled(Painter& painter, const Sprite& sprite, const Sprite::Picture& picture, const Affine& place,
                const SpritePaint& paint) {
  const Rect& rect = paint.rect;
  const Vec2 size = sprite.Size() * paint.pixelSize;
  const Vec2 tile{std::max(size.x, rect.width / kMostTiles), std::max(size.y, rect.height / kMostTiles)};
  const int columns = int(std::ceil(rect.width / tile.x - 1e-3f));
  const int rows = int(std::ceil(rect.height / tile.y - 1e-3f));
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const Vec2 corner{rect.x + column * tile.x, rect.y + row * tile.y};
      const float width = std::min(tile.x, rect.Right() - corner.x);
      const float height = std::min(tile.y, rect.Top() - corner.y);
      painter.Quad(picture.texture, place, {corner.x, corner.y, width, height},
                   PartOf(picture.uv, 0, 0, width / tile.x, height / tile.y), paint.tint);
    }
  }
}

// How fine a picture must be. What is drawn out one way, such as the line of a held note, needn't be finer for
// that; what turns its edge to us stays as it was.
float Zoom(float across, float up) {
  const auto [less, more] = std::minmax(across, up);
  return std::min(more, std::max(less, 1.f));
}

}  // namespace

void PaintSprite(Painter& painter, const Sprite& sprite, const Affine& place, const SpritePaint& paint,
                 float pixelsPerUnit) {
  const Vec2 size = sprite.Size();
  if (size.x <= 0 || size.y <= 0) return;
  const float zoom = Zoom(std::hypot(place.a, place.b), std::hypot(place.c, place.d));
  const float pixelSize = paint.shape == SpriteShape::Whole
                              ? std::max(paint.rect.width / size.x, paint.rect.height / size.y)
                              : paint.pixelSize;
  const Sprite::Picture picture = sprite.At(pixelSize * zoom * pixelsPerUnit);
  switch (paint.shape) {
    case SpriteShape::Whole: return painter.Quad(picture.texture, place, paint.rect, picture.uv, paint.tint);
    case SpriteShape::Sliced: return PaintSliced(painter, sprite, picture, place, paint);
    case SpriteShape::Tiled: return PaintTiled(painter, sprite, picture, place, paint);
  }
}
