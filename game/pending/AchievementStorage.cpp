/*
 * Answers achievement queries with nothing recorded: false, zero or an empty list. The setters
 * leave no trace, so IsCollected is still false after SetCollected for the same string.
 */
#include "game/save/AchievementStorage.h"

bool AchievementStorage::IsCollected(const std::string&) { return false; }
void AchievementStorage::SetCollected(const std::string&) {}
int AchievementStorage::GetCounter(const std::string&) { return 0; }
void AchievementStorage::IncrementCounter(const std::string&) {}
std::vector<std::string> AchievementStorage::GetNoMissedSongsInWeek(const std::string&, int) { return {}; }
// The returned list does not contain the song passed in, so a caller counting songs from it gets
// zero.
std::vector<std::string> AchievementStorage::AddNoMissedSongInWeek(const std::string&, int,
                                                                   const std::string&) {
  return {};
}
void AchievementStorage::RemoveNoMissedSongInWeek(const std::string&, int, const std::string&) {}
