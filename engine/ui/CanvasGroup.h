#pragma once
// Fades an element with all below it, or takes it out of the player's reach.

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

class CanvasGroup : public Component {
 public:
  float alpha = 1;
  bool interactable = true;  // controls answer
  bool blocksInput = true;   // false: fingers reach what is beneath

  void Enable() override { UiRect::Of(*Object()).group = this; }
  void Disable() override { UiRect::Leave(UiRect::Of(*Object()).group, this); }

  FIELDS(alpha, interactable, blocksInput)
};
