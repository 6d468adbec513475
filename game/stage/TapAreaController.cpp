/*
 * Registers the TapAreaController class and does nothing else.
 */
#include "game/stage/TapAreaController.h"

REGISTER(TapAreaController);
