#pragma once

#include <string>

// Which goals of the challenge road the player has passed, by playing or by watching an ad.
class ChallengeStorage {
 public:
  static void SetGotOver(const std::string& challengeId, const std::string& achievementId);
  static bool IsGotOver(const std::string& challengeId, const std::string& achievementId);
  static void SetGotOverByAds(const std::string& challengeId, const std::string& achievementId);
  static bool IsGotOverByAds(const std::string& challengeId, const std::string& achievementId);
  static void ResetGotOverByAds(const std::string& challengeId, const std::string& achievementId);
  static void UnlockAllChallenges();
  static bool IsAllChallengesUnlocked();
};
