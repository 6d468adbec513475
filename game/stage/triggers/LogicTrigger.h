#pragma once

#include "game/foundation/scene/DoTrigger.h"

// Calls what the scene has bound to it, when triggered, and when it comes and goes.
class LogicTrigger : public DoTrigger {
 public:
  Event<> OnTrigger;
  Event<> OnStart;
  Event<> OnEnableEvent;
  Event<> OnDisableEvent;
  Event<> OnDestroyEvent;
  float delayTime_5_3 = 0;  // seconds before the first three; they are dropped when the object goes meanwhile

  void Trigger() override;
  void Start() override;
  void Enable() override;
  void Disable() override;
  void Destroy() override;

  FIELDS(OnTrigger, OnStart, OnEnableEvent, OnDisableEvent, OnDestroyEvent, delayTime_5_3)

 private:
  void InvokeAfterDelay(Event<>& event);
  Routine<> InvokeLater(Event<>& event);
};
