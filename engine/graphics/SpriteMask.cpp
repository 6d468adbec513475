/*
 * Lists the masks that are enabled, and paints a mask's sprite at its object's place.
 */
#include "engine/graphics/SpriteMask.h"

#include "engine/assets/PackClasses.h"
#include "engine/graphics/PaintSprite.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(SpriteMask);

ActiveList<const SpriteMask>& SpriteMask::Active() {
  // Made at the first call, and so ready whenever a mask is enabled.
  static ActiveList<const SpriteMask> all;
  return all;
}

void SpriteMask::Draw(Painter& painter, float pixelsPerUnit) const {
  if (!sprite) return;
  SpritePaint paint;
  paint.rect = sprite->LocalRect();
  PaintSprite(painter, *sprite, Object()->ToWorld(), paint, pixelsPerUnit);
}
