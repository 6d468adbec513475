/*
 * Registers the singleton on which requests run across scene changes.
 */
#include "game/online/ApplicationClient.h"

REGISTER(ApplicationClient);
