/*
 * Passes triggering and the component's life cycle on to bound events. Triggering, starting and
 * enabling go through InvokeAfterDelay, which calls at once without a delay and otherwise starts a
 * routine; disabling and destruction call directly.
 */
#include "game/stage/triggers/LogicTrigger.h"

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(LogicTrigger);

void LogicTrigger::Trigger() { InvokeAfterDelay(OnTrigger); }
void LogicTrigger::Start() { InvokeAfterDelay(OnStart); }
void LogicTrigger::Enable() { InvokeAfterDelay(OnEnableEvent); }
void LogicTrigger::Disable() { OnDisableEvent.Invoke(); }
void LogicTrigger::Destroy() { OnDestroyEvent.Invoke(); }

void LogicTrigger::InvokeAfterDelay(Event<>& event) {
  if (delayTime_5_3 <= 0) return event.Invoke();
  if (Object()->IsActive()) StartRoutine(InvokeLater(event));  // else it would be dropped anyway
}

// Holds the event by reference across the wait, so it must be a member of this component and not a
// local.
Routine<> LogicTrigger::InvokeLater(Event<>& event) {
  co_await Seconds(delayTime_5_3);
  event.Invoke();
}
