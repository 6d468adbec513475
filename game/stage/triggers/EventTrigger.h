#pragma once

#include <string>

#include "game/stage/triggers/LogicTrigger.h"

// Set off when its name is sent.
class EventTrigger : public LogicTrigger {
 public:
  std::string eventName;

  void Enable() override;  // in place of OnEnableEvent and OnDisableEvent
  void Disable() override;

  void CheckAndTrigger(const std::string& name);
  void SendEvent(const std::string& name);  // to all of them

  FIELDS_OF(LogicTrigger, eventName)
  ACTIONS_OF(LogicTrigger, SendEvent)
};
