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

  // Songs of a week that were played without a miss; all achievements share the week's list.
  static std::vector<std::string> GetNoMissedSongsInWeek(const std::string& achievementId, int week);
  static std::vector<std::string> AddNoMissedSongInWeek(const std::string& achievementId, int week,
                                                        const std::string& songId);
  static void RemoveNoMissedSongInWeek(const std::string& achievementId, int week, const std::string& songId);
};
