#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

class AudioClip;
class Text;

// Counts up, or down, to a number.
class NumberRunning : public Component {
 public:
  Ref<Text> text;  // none: the one on its own object
  std::string prefix, suffix;
  float timeRun = 0;         // for those who start it
  bool isDotFormat = false;  // "1,000"
  bool isSlowDownAtEnd = false;
  float slowDownRange = 5, slowDownOffset = 50;  // so near to the end, so many a second
  Ref<AudioClip> sound;                          // ticks as the number changes, …
  float soundTimeLength = 0.2f;                  // … no more often than this

  void Wake() override;
  void Frame() override;

  // `onComplete` is called once, at the end.
  void startRun(double from, double to, float seconds, std::function<void()> onComplete = {});
  bool IsRunning() const { return isRunning_; }

  FIELDS(text, prefix, suffix, timeRun, isDotFormat, isSlowDownAtEnd, slowDownRange, slowDownOffset, sound,
         soundTimeLength)

 private:
  void Advance(float seconds);
  void ShowNumber();
  void Tick();

  double number_ = 0, target_ = 0;
  double speed_ = 0;  // a second
  bool isRunning_ = false;
  std::function<void()> onComplete_;
  float sinceTick_ = 0;
  int tickedAt_ = 0;
};
