#pragma once
// An image shows the face of whoever sings for the player.

#include "engine/scene/Component.h"

class SingerFace : public Component {
 public:
  bool isBeaten = false;  // or else cheerful

  void Start() override { StartRoutine(Show()); }

  FIELDS(isBeaten)

 private:
  Routine<> Show();
};
