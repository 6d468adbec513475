/*
 * Registers the LogicTrigger class and does nothing else.
 */
#include "game/stage/LogicTrigger.h"

REGISTER(LogicTrigger);
