/*
 * Only registers the class; its one override is inline.
 */
#include "game/hud/bars/CharacterTestHealthBar.h"

REGISTER(CharacterTestHealthBar);
