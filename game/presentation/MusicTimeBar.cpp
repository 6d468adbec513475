/*
 * Runs REGISTER for MusicTimeBar, with no state or methods beside it.
 */
#include "game/presentation/MusicTimeBar.h"

REGISTER(MusicTimeBar);
