#pragma once

#include <vector>

#include "engine/scene/Component.h"

class DoTrigger;
class TimeLevelLoadTriggerManager;

// Sets off others once, when the song has come to its time.
class TimeMusicTrigger : public Component {
 public:
  float timeTrigger = 0;  // seconds
  std::vector<Ref<DoTrigger>> listTrigger;
  int numTriggerRandom = 0;  // as many of them, at random; below 1: all
  // Where there is one, the time since the scene came up counts as well.
  Ref<TimeLevelLoadTriggerManager> timeLevelLoadTriggerManager;
  bool isTriggered = false;

  void Enable() override;
  void Disable() override;

  float TimeTrigger() const { return timeTrigger; }
  void CheckAndTrigger(float time);
  void DebugCheckAndTrigger(float time);  // after a way back it can be set off again
  void SkipAll(float time);               // as if it had been set off

  FIELDS(timeTrigger, listTrigger, numTriggerRandom, timeLevelLoadTriggerManager)
  ACTIONS(CheckAndTrigger, DebugCheckAndTrigger, SkipAll)

 private:
  void TriggerAll();
  void TriggerRandom();
};
