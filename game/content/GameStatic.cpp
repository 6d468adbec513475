/*
 * Registers GameStatic through the REGISTER macro and does nothing else.
 */
#include "game/content/GameStatic.h"

REGISTER(GameStatic);
