/*
 * Trigger and the four lifecycle methods have empty bodies and change no state.
 */
#include "game/stage/LogicTrigger.h"

void LogicTrigger::Trigger() {}
void LogicTrigger::Start() {}
void LogicTrigger::Enable() {}
void LogicTrigger::Disable() {}
void LogicTrigger::Destroy() {}
