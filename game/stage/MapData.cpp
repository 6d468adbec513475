/*
 * Registers the MapData class, the stage, and does nothing else.
 */
#include "game/stage/MapData.h"

REGISTER(MapData);
