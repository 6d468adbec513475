/*
 * Passes MusicPlayer to the REGISTER macro at namespace scope.
 */
#include "game/play/MusicPlayer.h"

REGISTER(MusicPlayer);
