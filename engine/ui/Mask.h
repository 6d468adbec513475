#pragma once
// Elements that cut off what lies below them in the tree, for the eye and for fingers.

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

// To the element's rectangle; the cheap one. Turned elements are cut to the upright rectangle around them.
class RectMask : public Component {
 public:
  void Enable() override { UiRect::Of(*Object()).rectMask = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).rectMask, this); }
};

// To the shape of the graphic on its object.
class Mask : public Component {
 public:
  bool showsGraphic = true;

  void Enable() override { UiRect::Of(*Object()).mask = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).mask, this); }

  FIELDS(showsGraphic)
};
