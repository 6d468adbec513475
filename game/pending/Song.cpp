/*
 * Reports character swapping as locked for each song.
 */
#include "game/content/Song.h"

bool Song::IsSwapCharacterUnlocked() const { return false; }
