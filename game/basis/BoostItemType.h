#pragma once

#include "engine/core/Fields.h"

// What helps in one song. Stored counts go by these names, so they never change.
NAMED_ENUM(BoostItemType, Health, SpeedDown, SpeedUp, GhostTap, LuckyStar, Speed)
