#pragma once
// Its sprite's shape is where renderers with MaskUse::Inside are seen, and those with Outside are not.
// Several masks add up, each for the renderers of its own group only.
//
//   { "name": "Lid", "children": [{ "SpriteMask": { "sprite": "Singer#lid", "group": ".." } }] },
//   { "name": "Eye", "SpriteRenderer": { "sprite": "Singer#eye", "maskUse": "Inside", "maskGroup": "../Lid" } }

#include "engine/graphics/Sprite.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/Component.h"

class Painter;

class SpriteMask : public Component {
 public:
  Ref<Sprite> sprite;
  // Any object may stand for a group, such as the layer that does the masking: it has no other part in it.
  // Masks and renderers without one are a group as well.
  Ref<SceneObject> group;

  void Enable() override { Active().Add(this); }
  void Disable() override { Active().Remove(this); }
  void Draw(Painter& painter, float pixelsPerUnit) const;
  static ActiveList<const SpriteMask>& Active();

  FIELDS(sprite, group)
};
