#pragma once
// The singers of a loop mix: what each of them sings, and how they move to it.

#include "tools/songs/Score.h"

// Writes all to assets/Mixes/ID/.
void RenderLoops(const Score& score);
