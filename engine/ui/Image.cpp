#include "engine/ui/Image.h"

#include <array>

REGISTER(Image);
REGISTER(RawImage);

namespace {

// The part of a picture, given in shares of it.
Rect PartOf(const Rect& uv, const Rect& share) {
  return {uv.x + share.x * uv.width, uv.y + share.y * uv.height, share.width * uv.width,
          share.height * uv.height};
}

Rect PartOf(const Rect& whole, float x0, float y0, float x1, float y1) {
  return PartOf(whole, {x0, y0, x1 - x0, y1 - y0});
}

// As large as fits into the area, in its middle.
Rect Fitted(const Rect& area, Vec2 size) {
  if (size.x <= 0 || size.y <= 0) return area;
  const float scale = std::min(area.width / size.x, area.height / size.y);
  const Vec2 fitted = size * scale;
  return {area.x + (area.width - fitted.x) / 2, area.y + (area.height - fitted.y) / 2, fitted.x, fitted.y};
}

// Where lines cut an axis of a sliced image. Borders shrink when there is no room for both.
std::array<float, 4> Cuts(float length, float low, float high) {
  const float shrink = low + high > length ? length / (low + high) : 1;
  return {0, low * shrink, length - high * shrink, length};
}

}  // namespace

void Image::SetNativeSize() {
  if (sprite) Area().SetSize(sprite->Size());
}

float Image::PreferredWidth() {
  if (!sprite) return 0;
  return type == ImageType::Sliced ? (sprite->border.x + sprite->border.width) * borderScale
                                   : sprite->Size().x;
}

float Image::PreferredHeight() {
  if (!sprite) return 0;
  return type == ImageType::Sliced ? (sprite->border.y + sprite->border.height) * borderScale
                                   : sprite->Size().y;
}

void Image::Draw(const Brush& brush) {
  Rect area = Area().Local();
  if (area.width <= 0 || area.height <= 0) return;
  if (sprite && type == ImageType::Sliced) return DrawSliced(brush, area);
  if (sprite && type == ImageType::Tiled) return DrawTiled(brush, area);

  Sprite::Picture picture{nullptr, {0, 0, 1, 1}};
  if (sprite) {
    if (keepAspect) area = Fitted(area, sprite->Size());
    picture = sprite->At(area.height / sprite->Size().y * brush.Scale());
  }
  if (type == ImageType::Filled) return DrawFilled(brush, area, picture);
  brush.painter.Quad(picture.texture, brush.place, area, picture.uv, brush.Ink(color));
}

void Image::DrawSliced(const Brush& brush, const Rect& area) const {
  const Vec2 size = sprite->Size();
  const Rect& border = sprite->border;
  const Sprite::Picture picture = sprite->At(borderScale * brush.Scale());
  const Color ink = brush.Ink(color);
  const auto x = Cuts(area.width, border.x * borderScale, border.width * borderScale);
  const auto y = Cuts(area.height, border.y * borderScale, border.height * borderScale);
  const auto u = Cuts(1, border.x / size.x, border.width / size.x);
  const auto v = Cuts(1, border.y / size.y, border.height / size.y);
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const Rect part{area.x + x[column], area.y + y[row], x[column + 1] - x[column], y[row + 1] - y[row]};
      if (part.width <= 0 || part.height <= 0) continue;
      brush.painter.Quad(picture.texture, brush.place, part,
                         PartOf(picture.uv, u[column], v[row], u[column + 1], v[row + 1]), ink);
    }
  }
}

void Image::DrawTiled(const Brush& brush, const Rect& area) const {
  constexpr float kMostTiles = 100;  // along one side: a picture of one pixel must not stop the game
  const Vec2 size = sprite->Size() * borderScale;
  const Vec2 tile{std::max(size.x, area.width / kMostTiles), std::max(size.y, area.height / kMostTiles)};
  const Sprite::Picture picture = sprite->At(borderScale * brush.Scale());
  const Color ink = brush.Ink(color);
  for (float y = 0; y < area.height; y += tile.y) {
    for (float x = 0; x < area.width; x += tile.x) {
      const Vec2 part{std::min(tile.x, area.width - x), std::min(tile.y, area.height - y)};
      brush.painter.Quad(picture.texture, brush.place, {area.x + x, area.y + y, part.x, part.y},
                         PartOf(picture.uv, {0, 0, part.x / tile.x, part.y / tile.y}), ink);
    }
  }
}

void Image::DrawFilled(const Brush& brush, const Rect& area, const Sprite::Picture& picture) const {
  const float amount = Clamp01(fillAmount);
  if (amount == 0) return;
  if (fillMethod == FillMethod::Radial && amount < 1) return DrawClock(brush, area, picture);
  Rect share{0, 0, 1, 1};
  const bool fromEnd = fillOrigin == FillOrigin::Right || fillOrigin == FillOrigin::Top;
  if (fillMethod == FillMethod::Horizontal) share = {fromEnd ? 1 - amount : 0, 0, amount, 1};
  if (fillMethod == FillMethod::Vertical) share = {0, fromEnd ? 1 - amount : 0, 1, amount};
  brush.painter.Quad(picture.texture, brush.place, PartOf(area, share), PartOf(picture.uv, share),
                     brush.Ink(color));
}

// A fan of triangles around the middle: along the border from the origin to where the hand points, with a
// corner at each eighth turn that it passed.
void Image::DrawClock(const Brush& brush, const Rect& area, const Sprite::Picture& picture) const {
  static constexpr float kStart[] = {0.5f, 0.75f, 0, 0.25f};  // in turns, counter-clockwise from the right
  const float start = kStart[int(fillOrigin)], turn = clockwise ? -1 : 1;
  const uint32_t ink = PackColor(brush.Ink(color));
  std::array<PaintVertex, 7> vertices;
  size_t count = 0;
  const auto add = [&](Vec2 share) {
    vertices[count++] = {
        brush.place.Apply({area.x + share.x * area.width, area.y + share.y * area.height}),
        {picture.uv.x + share.x * picture.uv.width, picture.uv.y + share.y * picture.uv.height},
        ink};
  };
  const auto addAt = [&](float turns) {
    const float angle = (start + turn * turns) * 2 * kPi;
    const Vec2 direction{std::cos(angle), std::sin(angle)};
    const float toBorder = 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
    add(Vec2{0.5f, 0.5f} + direction * toBorder);
  };
  const float amount = Clamp01(fillAmount);
  add({0.5f, 0.5f});
  addAt(0);
  for (float corner = 0.125f; corner < amount; corner += 0.25f) addAt(corner);
  addAt(amount);

  static constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
  brush.painter.Mesh(picture.texture, {vertices.data(), count}, {kFan, (count - 2) * 3});
}

void RawImage::Draw(const Brush& brush) {
  brush.painter.Quad(texture.Get(), brush.place, Area().Local(), uv, brush.Ink(color));
}
