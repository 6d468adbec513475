/*
 * Keeps achievement progress in the preferences: a collected flag and a counter for each id, and
 * for each week a list of songs. A list is stored as one text with commas between the ids, so
 * adding or removing a song reads the whole list, changes it and writes it back.
 */
#include "game/save/AchievementStorage.h"

#include <algorithm>

#include "engine/core/Split.h"
#include "engine/storage/Preferences.h"
#include "game/basis/AnalyticsService.h"

namespace {

std::string CollectedKey(const std::string& id) { return "AchievementStorage_Collected_" + id; }
std::string CounterKey(const std::string& id) { return "AchievementCounterKey_" + id; }
std::string WeekKey(int week) { return "NoMissedSongsInWeekKey_" + std::to_string(week); }

void Store(int week, const std::vector<std::string>& songIds) {
  std::string text;
  // The comma goes before each id but the first: "a" and "b" give "a,b". An id must hold no comma
  // itself, or it would be read back as two.
  for (const std::string& id : songIds) text += (text.empty() ? "" : ",") + id;
  Preferences::SetText(WeekKey(week), text);
}

}  // namespace

bool AchievementStorage::IsCollected(const std::string& achievementId) {
  return Preferences::GetInt(CollectedKey(achievementId)) == 1;
}
void AchievementStorage::SetCollected(const std::string& achievementId) {
  Preferences::SetInt(CollectedKey(achievementId), 1);
  // Reported at every call, also when the achievement was already collected.
  AnalyticsService::Instance().GameEvents.OnCollectedAchievement(achievementId);
}
int AchievementStorage::GetCounter(const std::string& counterId) {
  return Preferences::GetInt(CounterKey(counterId));
}
void AchievementStorage::IncrementCounter(const std::string& counterId) {
  Preferences::SetInt(CounterKey(counterId), GetCounter(counterId) + 1);
}

std::vector<std::string> AchievementStorage::GetNoMissedSongsInWeek(int week) {
  return SplitFilled(Preferences::GetText(WeekKey(week)), ",");
}

std::vector<std::string> AchievementStorage::AddNoMissedSongInWeek(int week, const std::string& songId) {
  auto songIds = GetNoMissedSongsInWeek(week);
  // An empty or known id changes nothing, so the list holds each song once and nothing is written.
  if (songId.empty() || std::find(songIds.begin(), songIds.end(), songId) != songIds.end()) return songIds;
  songIds.push_back(songId);
  Store(week, songIds);
  return songIds;
}

void AchievementStorage::RemoveNoMissedSongInWeek(int week, const std::string& songId) {
  auto songIds = GetNoMissedSongsInWeek(week);
  // Writes only if the song was in the list.
  if (std::erase(songIds, songId) > 0) Store(week, songIds);
}
