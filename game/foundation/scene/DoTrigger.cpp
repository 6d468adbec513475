/*
 * Registers the base trigger, whose own Trigger does nothing.
 */
#include "game/foundation/scene/DoTrigger.h"

REGISTER(DoTrigger);
