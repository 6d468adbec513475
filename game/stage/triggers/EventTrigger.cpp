/*
 * Fires the bound event when a sent name equals eventName exactly. SendEvent goes through
 * EventTriggerManager, which offers the name to its active listed triggers; without a manager
 * nothing is sent.
 */
#include "game/stage/triggers/EventTrigger.h"

#include "engine/assets/PackClasses.h"
#include "game/stage/triggers/TriggerManagers.h"

REGISTER_FOR_PACKS(EventTrigger);

void EventTrigger::Enable() {
  if (EventTriggerManager::instance) EventTriggerManager::instance->AddObject(this);
}
void EventTrigger::Disable() {
  if (EventTriggerManager::instance) EventTriggerManager::instance->RemoveObject(this);
}

void EventTrigger::CheckAndTrigger(const std::string& name) {
  if (eventName == name) Trigger();
}
void EventTrigger::SendEvent(const std::string& name) {
  if (EventTriggerManager::instance) EventTriggerManager::instance->SendEvent(name);
}
