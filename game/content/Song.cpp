/*
 * Registers Song through the REGISTER macro and does nothing else.
 */
#include "game/content/Song.h"

#include "engine/core/Class.h"

REGISTER(Song);
