#include "engine/audio/DeviceClock.h"

#include <algorithm>
#include <cmath>

void DeviceClock::Ask(double time, int64_t given, int frames) {
  // It learns fast at first, then so slowly that no late block is seen in the music's time.
  constexpr int kSteady = 100;
  constexpr double kStumble = 0.1;  // s: the device has stopped and gone on
  const double error = double(given) - (atZero_ + time * rate_);
  asked_ = std::abs(error) > kStumble * rate_ ? 1 : std::min(asked_ + 1, kSteady);
  given_ = given + frames;
  atZero_ = atZero_ + error / asked_;
}

double DeviceClock::Heard(double time) {
  const double now = atZero_ + (time - delay_) * rate_;
  return heard_ = std::max(heard_, std::min(now, double(given_)));
}
