/*
 * ApplyTo leaves the given MapData untouched, and GetCurrentConfig returns a default-constructed
 * MapConfig.
 */
#include "game/stage/MapDataConfig.h"

void MapConfig::ApplyTo(MapData&) const {}
MapConfig MapDataConfigV2::GetCurrentConfig() const { return {}; }
