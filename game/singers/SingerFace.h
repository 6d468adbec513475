#pragma once
// An image shows the face of whoever sings for the player.

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"
#include "game/singers/GifFaces.h"

NAMED_ENUM(SingerMood, Glad, Calm, Beaten)

class SingerFace : public Component {
 public:
  SingerMood mood = SingerMood::Glad;

  void Start() override { StartRoutine(Show()); }

  FIELDS(mood)

 private:
  Routine<> Show();

  std::shared_ptr<const GifFaces> faces_;  // if it is made of them
};
