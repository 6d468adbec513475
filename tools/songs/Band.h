#pragma once
// The instruments: those of a sound font, and a few synthesisers of our own.

#include <string>

#include "tools/songs/Score.h"
#include "tools/songs/Sound.h"

// Plays the part's notes; throws when there is no such sound.
Sound PlayPart(const Part& part, double seconds);
