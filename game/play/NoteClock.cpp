/*
 * Runs a lead-in countdown, then follows the heard music time.
 */
#include "game/play/NoteClock.h"

#include <algorithm>

float NoteClock::MusicStart(float delay) const {
  // With 0.1 left and a delay of 0.3, starts 0.2 further on.
  return leadInLeft_ == 0 ? musicTime_ : musicTime_ + std::max(0.f, delay - leadInLeft_);
}

void NoteClock::Step(float delta, float heard) {
  if (leadInLeft_ > 0) {
    leadInLeft_ -= delta;
  } else {
    leadInLeft_ = 0;
    // The lead-in may end below zero; the next step clears that.
    musicTime_ = heard;
  }
}

void NoteClock::Begin(float start) {
  start_ = musicTime_ = start;
  LeadIn();
}

void NoteClock::RollBack(float seconds) {
  // Stops at start_: from 5 with start 3, rolling back 4 gives 3.
  musicTime_ -= std::clamp(seconds, 0.f, std::max(0.f, musicTime_ - start_));
  LeadIn();
}
