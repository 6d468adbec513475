#pragma once
// The voices of the singers: a throat that hums and a mouth that shapes it.

#include <string>
#include <vector>

#include "tools/songs/Score.h"
#include "tools/songs/Sound.h"

// Every note begins exactly at its time. Notes of one singer, in order of time.
Sound Sing(const std::string& singer, const std::vector<Sung>& notes, double seconds);

bool IsSinger(const std::string& name);
