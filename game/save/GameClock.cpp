/*
 * Gives the game's time, which in debug mode is the device's time plus a stored offset.
 */
#include "game/save/GameClock.h"

#include "game/save/SaveStore.h"

DateTime GameClock::GetNow() {
  const DateTime now = DateTime::Now();
  return SaveStore::isDebugMode ? now + SaveStore::GetDebugTimeOffset() : now;
}
bool GameClock::IsBetween(const std::string& startTime, const std::string& endTime) {
  const DateTime now = GetNow();
  const auto start = DateTime::Parse(startTime), end = DateTime::Parse(endTime);
  // The start belongs to the span and the end doesn't, so of two events that meet at 12:00 only
  // the second runs then.
  return (!start || *start <= now) && (!end || *end > now);
}

int64_t GameClock::GetNowUnixMilliseconds() { return GetNow().UnixMilliseconds(); }
// Measured from the device's time and not from GetNow, so a second call replaces the first offset
// instead of adding to it.
void GameClock::SetDebugTime(DateTime target) { SaveStore::SetDebugTimeOffset(target - DateTime::Now()); }
void GameClock::ResetDebugTime() { SaveStore::SetDebugTimeOffset({}); }
