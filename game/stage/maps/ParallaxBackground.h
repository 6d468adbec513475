#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

// Moves on its own with the song's background, so that the stage seems deep.
class ParallaxBackground : public Component {
 public:
  float parallaxEffectMultiplier = 0;  // of the background's way

  void LateFrame() override;

  float GetValue() const { return parallaxEffectMultiplier; }
  void SetValue(float value) { parallaxEffectMultiplier = value; }

  FIELDS(parallaxEffectMultiplier)
  ACTIONS(SetValue)

 private:
  Ref<SceneObject> background_;
  Vec3 lastPosition_;
};
