#pragma once

#include "engine/scene/Component.h"

// A word to be put together from its letters, against the clock, in the middle of a song. Not built yet: it
// never opens.
class TextGameController : public Component {
 public:
  static inline Ref<TextGameController> ins;

  void Play(int seconds);  // at most that long
};
