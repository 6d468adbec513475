#pragma once

#include "engine/scene/Component.h"

class AudioSource;

// Base of the screens that find out how late a sound output is. All music rests meanwhile; a song that
// is paused behind them stays as it is, since they run on real time.
class CalibrationScreen : public Component {
 public:
  void Enable() override;
  void Disable() override;

 protected:
  static float SoundLead();   // seconds by which notes come after their sound, without a delay
  static float SincePress();  // seconds since the finger came down that a frame has just heard of

 private:
  bool wasMusicPlaying_ = false;
  Ref<AudioSource> otherMusic_;  // what the player was listening to
};
