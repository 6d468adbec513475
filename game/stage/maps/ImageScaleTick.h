#pragma once
// Swells and shrinks back on every beat.

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "game/play/music/ITickable.h"

class ImageScaleTick : public Component, public ITickable {
 public:
  Vec2 scale{1, 1};
  float time = 0.5f;  // seconds there, and as many back

  void Wake() override;
  void Tick(int bpm) override;

  FIELDS(scale, time)

 private:
  Vec2 baseScale_;
};
