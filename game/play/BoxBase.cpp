/*
 * Passes BoxBase to the REGISTER macro at namespace scope.
 */
#include "game/play/BoxBase.h"

REGISTER(BoxBase);
