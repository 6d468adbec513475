#pragma once
// Whether what ships fits together: the charts, the score and what is heard.

#include "tools/songs/Score.h"

// Prints what it measured and whatever is wrong; true if all is well.
bool CheckSong(const Score& score);
