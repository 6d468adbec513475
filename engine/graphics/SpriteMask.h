#pragma once
// Its sprite's shape is where renderers with MaskUse::Inside are seen, and those with Outside are not.
// Several masks add up.

#include "engine/graphics/Sprite.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/Component.h"

class Painter;

class SpriteMask : public Component {
 public:
  Ref<Sprite> sprite;

  void Enable() override { Active().Add(this); }
  void Disable() override { Active().Remove(this); }
  void Draw(Painter& painter, float pixelsPerUnit) const;
  static ActiveList<const SpriteMask>& Active();

  FIELDS(sprite)
};
