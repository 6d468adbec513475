#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

class Text;

// Shows seconds running down, in real time.
class TimeCountDown : public Component {
 public:
  Ref<Text> text;  // none: that of its object
  bool isTimeFormat = false;
  std::string prefixTxt, endTxt;  // around the number
  float time = 0;                 // seconds left; what is set here runs from the start
  float updateInterval = 1;

  void Start() override;
  void Frame() override;
  void StartRun(int seconds, std::function<void()> onEnd, std::function<void(int)> onTick = {});
  void Stop() { isRunning_ = false; }
  void SkipFrame();  // this one takes nothing off
  int GetTime() const { return int(time); }

  FIELDS(text, isTimeFormat, prefixTxt, endTxt, time, updateInterval)

 private:
  void ShowTime();

  std::function<void()> onEnd_;
  std::function<void(int)> onTick_;
  bool isRunning_ = false;
  int lastSecond_ = 0;
  double updatedAt_ = 0;
};
