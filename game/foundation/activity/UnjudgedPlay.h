#pragma once

#include <vector>

#include "game/foundation/activity/GameActivities.h"

// A song that is over, until achievements have looked at it. It is stored in between, together with what the
// song has earned: so whoever ends the game there finds their achievements at the next start.
namespace UnjudgedPlay {

void Keep(const PlayRecord& record);
void Forget();  // it is judged
// What earlier runs have left, to be judged in this frame.
std::vector<GameActivityPtr> TakeEarlier();

}  // namespace UnjudgedPlay
