#pragma once

#include <string>
#include <vector>

// How far the player is with each achievement.
class AchievementStorage {
 public:
  static bool IsCollected(const std::string& achievementId);
  static void SetCollected(const std::string& achievementId);
  static int GetCounter(const std::string& counterId);
  static void IncrementCounter(const std::string& counterId);

  // Songs of a week that were played without a miss; all achievements share the list.
  static std::vector<std::string> GetNoMissedSongsInWeek(int week);
  static std::vector<std::string> AddNoMissedSongInWeek(int week, const std::string& songId);  // the new list
  static void RemoveNoMissedSongInWeek(int week, const std::string& songId);
};
