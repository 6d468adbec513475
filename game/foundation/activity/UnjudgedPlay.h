#pragma once

#include "game/foundation/activity/GameActivities.h"

// A song that is over, until achievements have looked at it. It is stored in between, together with what the
// song has earned: so whoever ends the game there finds their achievements at the next start.
namespace UnjudgedPlay {

void Keep(const PlayRecord& record);
void Forget();
// What an earlier run has left; none once this run has songs of its own.
GameActivityPtr Left();

}  // namespace UnjudgedPlay
