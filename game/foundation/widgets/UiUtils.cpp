/*
 * Sets an element's height from its sprite's proportions: a 200 by 100 sprite at width 300 gets
 * 150.
 */
#include "game/foundation/widgets/UiUtils.h"

#include "engine/ui/Image.h"

void UiUtils::FitImageHeightToSprite(Image& image) {
  const Vec2 picture = image.sprite ? image.sprite->Size() : Vec2{};
  if (picture.x == 0) return;
  const float width = image.Area().Size().x;
  image.Area().SetSize({width, width * picture.y / picture.x});
}
