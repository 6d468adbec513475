/*
 * Passes GameController to the REGISTER macro at namespace scope.
 */
#include "game/play/GameController.h"

REGISTER(GameController);
