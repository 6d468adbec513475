/*
 * Registers EventDataMaster and holds no other code of its own.
 */
#include "game/rewards/EventDataMaster.h"

REGISTER(EventDataMaster);
