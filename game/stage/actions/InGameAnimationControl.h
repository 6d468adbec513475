#pragma once

#include "engine/scene/Component.h"

// On what a stage plays before and after its song.
class InGameAnimationControl : public Component {
 public:
  bool canIgnore = true;  // the player may skip it
  bool isPlayed = false;  // in this song, or skipped

  FIELDS(canIgnore, isPlayed)
};
