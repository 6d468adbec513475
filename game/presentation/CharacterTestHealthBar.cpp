/*
 * Runs REGISTER for CharacterTestHealthBar, whose only method is an empty UpdateBar.
 */
#include "game/presentation/CharacterTestHealthBar.h"

REGISTER(CharacterTestHealthBar);
