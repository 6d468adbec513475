/*
 * Gives a fixed time that the debug setters do not move.
 */
#include "game/save/GameClock.h"

DateTime GameClock::GetNow() { return {}; }
// Zero is the Unix epoch, 1970-01-01 00:00 UTC. Two readings differ by 0, so elapsed time measured
// with them does not grow.
int64_t GameClock::GetNowUnixMilliseconds() { return 0; }
void GameClock::SetDebugTime(DateTime) {}
void GameClock::ResetDebugTime() {}
