/*
 * Counts seconds down against the real clock and writes them between two translated texts.
 * StartRun() sets the state that Frame() works off at each updateInterval, calling back for new
 * seconds and at the end.
 */
#include "game/foundation/widgets/TimeCountDown.h"

#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/ui/Text.h"
#include "game/basis/TimeUtil.h"
#include "game/foundation/text/TextTranslator.h"

REGISTER_FOR_PACKS(TimeCountDown);

void TimeCountDown::Start() {
  for (std::string* around : {&prefixTxt, &endTxt})
    if (!around->empty())
      *around = TextTranslator::Instance()->GetCurrentLanguageTextByContentDefault(*around);
  // StartRun() may have come before Start(); that run goes on and is only drawn again, now with
  // translated texts.
  if (isRunning_) return ShowTime();
  if (time > 0) StartRun(GetTime(), {});
}

void TimeCountDown::StartRun(int seconds, std::function<void()> onEnd, std::function<void(int)> onTick) {
  time = float(seconds);
  lastSecond_ = seconds;
  updatedAt_ = Time::real;
  isRunning_ = true;
  onEnd_ = std::move(onEnd);
  onTick_ = std::move(onTick);
  ShowTime();
}

void TimeCountDown::Frame() {
  if (!isRunning_) return;
  // Tested before time is taken off, so 0 is shown a frame before the end is reported.
  if (time <= 0) {
    Stop();
    if (const auto onEnd = onEnd_) onEnd();  // it may start anew
    return;
  }
  const float elapsed = float(Time::real - updatedAt_);
  if (elapsed < updateInterval) return;
  updatedAt_ = Time::real;
  time = std::max(0.f, time - elapsed);
  // Seconds are rounded up: 10 less 1.02 leaves 8.98 and ticks 9. A long frame ticks once, with
  // the second it lands on.
  if (const int second = TruncToInt(std::ceil(time)); second < lastSecond_) {
    lastSecond_ = second;
    if (onTick_) onTick_(second);
  }
  ShowTime();
}

// Moves the reference time along with the frame, so that the elapsed time doesn't grow.
void TimeCountDown::SkipFrame() { updatedAt_ += Time::realDelta; }

void TimeCountDown::ShowTime() {
  if (!text) text = Get<Text>();
  if (!text) return;
  const int seconds = TruncToInt(std::ceil(time));
  text->text =
      prefixTxt + (isTimeFormat ? TimeUtil::FormatDuration(seconds) : std::to_string(seconds)) + endTxt;
}
