/*
 * Draws a sprite or a plain texture into the rectangle of its element. Image::Draw leaves sliced
 * and tiled sprites to PaintSprite, and paints others as one quad. Filled ones go through
 * DrawFilled, and on to DrawClock if a radial fill is partial. Fills are cut in shares from 0 to 1
 * that apply to the area and the texture alike, so the picture is cut off, not squeezed.
 */
#include "engine/ui/Image.h"

#include <array>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/PaintSprite.h"

REGISTER_FOR_PACKS(Image);
REGISTER_FOR_PACKS(RawImage);

namespace {

// The part of a picture, given in shares of it.
Rect PartOf(const Rect& uv, const Rect& share) {
  return {uv.x + share.x * uv.width, uv.y + share.y * uv.height, share.width * uv.width,
          share.height * uv.height};
}

// As large as fits into the area, in its middle.
Rect Fitted(const Rect& area, Vec2 size) {
  if (size.x <= 0 || size.y <= 0) return area;
  // The tighter side decides: a size of 50 x 50 in an area of 200 x 100 gets scale 2, and stands
  // as 100 x 100 with 50 free on either side.
  const float scale = std::min(area.width / size.x, area.height / size.y);
  const Vec2 fitted = size * scale;
  return {area.x + (area.width - fitted.x) / 2, area.y + (area.height - fitted.y) / 2, fitted.x, fitted.y};
}

}  // namespace

void Image::SetNativeSize() {
  if (sprite) Area().SetSize(sprite->Size());
}

float Image::PreferredWidth() {
  if (!sprite) return 0;
  // The middle of a sliced sprite can stretch or shrink, so only its two borders ask for room.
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
  // Without keepAspect, a missing sprite draws a plain area in the graphic's colour.
  if (!sprite && keepAspect) return;  // it waits for a picture
  if (sprite && (type == ImageType::Sliced || type == ImageType::Tiled)) {
    const SpriteShape shape = type == ImageType::Sliced ? SpriteShape::Sliced : SpriteShape::Tiled;
    return PaintSprite(brush.painter, *sprite, brush.place, {shape, area, borderScale, brush.Ink(color)},
                       brush.pixelsPerUnit);
  }

  Sprite::Picture picture{nullptr, {0, 0, 1, 1}};
  if (sprite) {
    if (keepAspect) area = Fitted(area, sprite->Size());
    // Asks for a picture by the pixels that one unit of the sprite covers: a sprite 100 high,
    // drawn 50 high at a brush scale of 2, gives 1.
    picture = sprite->At(area.height / sprite->Size().y * brush.Scale());
  }
  if (type == ImageType::Filled) return DrawFilled(brush, area, picture);
  brush.painter.Quad(picture.texture, brush.place, area, picture.uv, brush.Ink(color));
}

void Image::DrawFilled(const Brush& brush, const Rect& area, const Sprite::Picture& picture) const {
  const float amount = Clamp01(fillAmount);
  if (amount == 0) return;
  // A full circle is the whole picture, so it takes the plain quad below, with the share left at 0
  // to 1.
  if (fillMethod == FillMethod::Radial && amount < 1) return DrawClock(brush, area, picture);
  Rect share{0, 0, 1, 1};
  const bool fromEnd = fillOrigin == FillOrigin::Right || fillOrigin == FillOrigin::Top;
  // From the right, an amount of 0.25 shows the shares from 0.75 to 1.
  if (fillMethod == FillMethod::Horizontal) share = {fromEnd ? 1 - amount : 0, 0, amount, 1};
  if (fillMethod == FillMethod::Vertical) share = {0, fromEnd ? 1 - amount : 0, 1, amount};
  brush.painter.Quad(picture.texture, brush.place, PartOf(area, share), PartOf(picture.uv, share),
                     brush.Ink(color));
}

// A fan of triangles around the middle: along the border from the origin to where the hand points, with a
// corner at each eighth turn that it passed.
void Image::DrawClock(const Brush& brush, const Rect& area, const Sprite::Picture& picture) const {
  // Indexed by the fill origin, so the order has to match that enum.
  static constexpr float kStart[] = {0.5f, 0.75f, 0, 0.25f};  // in turns, counter-clockwise from the right
  const float start = kStart[int(fillOrigin)], turn = clockwise ? -1 : 1;
  const uint32_t ink = PackColor(brush.Ink(color));
  // Room for the most there can be: the middle, the start, four corners and the end.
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
    // Stretches the longer part of the direction to 0.5, which puts the point on the border of the
    // unit square. At an eighth turn both parts are about 0.707, so it lands right in a corner.
    const float toBorder = 0.5f / std::max(std::abs(direction.x), std::abs(direction.y));
    add(Vec2{0.5f, 0.5f} + direction * toBorder);
  };
  const float amount = Clamp01(fillAmount);
  add({0.5f, 0.5f});
  addAt(0);
  // Corners lie at 0.125, 0.375, 0.625 and 0.875 turns from any origin. A hand pointing exactly at
  // one adds no extra corner, as the end point is already there.
  for (float corner = 0.125f; corner < amount; corner += 0.25f) addAt(corner);
  addAt(amount);

  static constexpr uint16_t kFan[] = {0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
  // An amount of 0.5 passes two corners: five vertices, so three triangles and nine indices of the
  // fan.
  brush.painter.Mesh(picture.texture, {vertices.data(), count}, {kFan, (count - 2) * 3});
}

void RawImage::Draw(const Brush& brush) {
  // Always fills the whole area; `uv` picks the part of the texture.
  brush.painter.Quad(texture.Get(), brush.place, Area().Local(), uv, brush.Ink(color));
}
