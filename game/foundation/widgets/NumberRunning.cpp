/*
 * Moves a number towards its target and writes it into a label at every step. startRun sets the
 * speed from the distance and the time, Frame passes on the time that has gone by, and Advance
 * ends the run exactly on the target.
 */
#include "game/foundation/widgets/NumberRunning.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/ui/Text.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER_FOR_PACKS(NumberRunning);

void NumberRunning::Wake() {
  if (!text) text = Get<Text>();
}

void NumberRunning::startRun(double from, double to, float seconds, std::function<void()> onComplete) {
  number_ = from;
  target_ = to;
  // From 0 to 100 in 2 seconds makes 50 a second; counting down makes it negative.
  speed_ = (to - from) / seconds;
  isRunning_ = true;
  onComplete_ = std::move(onComplete);
  ShowNumber();
  // There is nothing to count, so the run ends here and `onComplete` is called before startRun
  // returns.
  if (from == to) Advance(0);
}

void NumberRunning::Frame() {
  if (!isRunning_) return;
  Advance(Time::delta);
  Tick();
}

void NumberRunning::Advance(float seconds) {
  const double step = speed_ * seconds;
  // This step is worked out already, so the lower speed counts from the next frame on. The sign is
  // kept: -200 becomes -50.
  if (isSlowDownAtEnd && std::abs(target_ - number_) < slowDownRange)
    speed_ = std::copysign(std::min<double>(std::abs(speed_), slowDownOffset), speed_);
  if (std::abs(step) < std::abs(target_ - number_)) {
    number_ += step;
    return ShowNumber();
  }
  number_ = target_;
  isRunning_ = false;
  ShowNumber();
  // Emptied before the call, so that a callback which starts another run doesn't lose the one it
  // passes in.
  if (const auto done = std::exchange(onComplete_, nullptr)) done();
}

void NumberRunning::ShowNumber() {
  if (!text) return;
  text->text = prefix +
               (isDotFormat ? TextUtil::FormatThousands(number_) : std::to_string(TruncToInt(number_))) +
               suffix;
}

void NumberRunning::Tick() {
  if (!sound) return;
  sinceTick_ += Time::delta;
  const int shown = TruncToInt(number_);
  // A change that comes too soon is not lost: tickedAt_ stays as it was, and the tick follows once
  // the time is up.
  if (shown == tickedAt_ || sinceTick_ <= soundTimeLength) return;
  sinceTick_ = 0;
  tickedAt_ = shown;
  AudioManager2::Instance()->PlaySFX(sound);
}
