/*
 * Moves the clock through its lead-in and then along with the heard music.
 */
#include "game/play/rules/NoteClock.h"

#include <algorithm>

float NoteClock::MusicStart(float delay) const {
  // With 0.1 seconds left and a delay of 0.25, the music starts 0.15 further on, where the notes
  // will be by then.
  return Left() == 0 ? musicTime_ : musicTime_ + std::max(0.f, delay - Left());
}

void NoteClock::Step(float delta, float heard) {
  if (Left() > 0) {
    // May fall below 0, which carries the overshoot into the position for this frame.
    leadInLeft_ = Left() - delta;
  } else {
    leadInLeft_ = 0;
    musicTime_ = heard;
  }
}

void NoteClock::Begin(float start) {
  start_ = musicTime_ = start;
  LeadIn();
}

void NoteClock::RollBack(float seconds) {
  musicTime_ -= std::clamp(seconds, 0.f, std::max(0.f, musicTime_ - start_));
  LeadIn();
}
