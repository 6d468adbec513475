/*
 * Passes EventHandler to the REGISTER macro at namespace scope.
 */
#include "game/play/EventHandler.h"

REGISTER(EventHandler);
