#pragma once

#include "engine/scene/Component.h"

// Base of the screens that find out how late a sound output is. The menu's music rests meanwhile; a song that
// is paused behind them stays as it is, since they run on real time.
class CalibrationScreen : public Component {
 public:
  void Enable() override;
  void Disable() override;

 private:
  bool wasMusicPlaying_ = false;
};
