#pragma once
// A picture, or a plain rectangle in its colour.

#include "engine/graphics/Sprite.h"
#include "engine/ui/Graphic.h"

// Sliced: the sprite's border keeps its size, the middle stretches. Tiled: repeated from the lower left.
// Filled: only a share of it shows, as in a bar or a clock.
NAMED_ENUM(ImageType, Simple, Sliced, Tiled, Filled)
NAMED_ENUM(FillMethod, Horizontal, Vertical, Radial)
NAMED_ENUM(FillOrigin, Left, Bottom, Right, Top)

class Image : public Graphic {
 public:
  Ref<Sprite> sprite;
  ImageType type = ImageType::Simple;
  bool keepAspect = false;  // as large as fits, in the middle
  float borderScale = 1;    // of a sliced image's border, or a tile

  float fillAmount = 1;
  FillMethod fillMethod = FillMethod::Horizontal;
  FillOrigin fillOrigin = FillOrigin::Left;
  bool clockwise = true;

  // As large as the picture itself.
  void SetNativeSize();

  void Draw(const Brush& brush) override;
  float PreferredWidth() override;
  float PreferredHeight() override;

  FIELDS_OF(Graphic, sprite, type, keepAspect, borderScale, fillAmount, fillMethod, fillOrigin, clockwise)
  ACTIONS(SetNativeSize)

 private:
  void DrawFilled(const Brush& brush, const Rect& area, const Sprite::Picture& picture) const;
  void DrawClock(const Brush& brush, const Rect& area, const Sprite::Picture& picture) const;
};

// A texture as it is, made while the game runs.
class RawImage : public Graphic {
 public:
  Ref<Texture> texture;
  Rect uv{0, 0, 1, 1};  // the part that shows

  void Draw(const Brush& brush) override;

  FIELDS_OF(Graphic, texture, uv)
};
