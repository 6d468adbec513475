/*
 * Passes IntroData to the REGISTER macro at namespace scope.
 */
#include "game/play/IntroData.h"

REGISTER(IntroData);
