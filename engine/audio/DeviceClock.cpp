#include "engine/audio/DeviceClock.h"

#include <algorithm>
#include <cmath>

void DeviceClock::Ask(double time, int64_t given, int frames) {
  // It learns fast at first, then so slowly that no late block is seen in the music's time.
  constexpr int kSteady = 100;
  constexpr double kStumble = 0.1;  // s: the device has stopped and gone on
  const double expected = frame_ + (time - time_) * rate_;
  const double error = given - expected;
  asked_ = std::abs(error) > kStumble * rate_ ? 1 : std::min(asked_ + 1, kSteady);
  frame_ = expected + error / asked_;
  time_ = time;
  given_ = given + frames;
}

double DeviceClock::Heard(double time) {
  const double now = frame_ + (time - time_ - delay_) * rate_;
  return heard_ = std::max(heard_, std::min(now, double(given_)));
}
