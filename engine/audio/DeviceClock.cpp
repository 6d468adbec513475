#include "engine/audio/DeviceClock.h"

#include <algorithm>
#include <cmath>

void DeviceClock::Ask(double time, int64_t given, int frames) {
  // It learns fast at first, then so slowly that no late block is seen in the music's time.
  constexpr int kSteady = 100;
  // It learns anew when the device has stopped and gone on: for long, or so that all blocks come late since.
  constexpr double kStop = 0.1, kLate = 0.005;  // s
  constexpr int kLasting = 20;
  const double error = double(given) - (atZero_ + time * rate_);
  const double size = std::abs(error) / rate_;
  aside_ = size < kLate ? 0 : aside_ + (error > 0 ? 1 : -1);
  if (size > kStop || std::abs(aside_) > kLasting) asked_ = aside_ = 0;
  asked_ = std::min(asked_ + 1, kSteady);
  given_ = given + frames;
  atZero_ = atZero_ + error / asked_;
}

double DeviceClock::Heard(double time) {
  const double now = atZero_ + (time - delay_) * rate_;
  return heard_ = std::max(heard_, std::min(now, double(given_)));
}
