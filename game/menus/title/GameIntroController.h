#pragma once

#include "engine/scene/Component.h"

// Plays a short video over the home screen, each one once.
class GameIntroController : public Component {
 public:
  static inline Ref<GameIntroController> ins;

  bool HasGameIntroAvailable() const;
  void PreloadGameIntro();
  bool IsPreloaded() const;
  void PlayGameIntro();
};
