/*
 * Registers SongData through the REGISTER macro and does nothing else.
 */
#include "game/content/SongData.h"

REGISTER(SongData);
