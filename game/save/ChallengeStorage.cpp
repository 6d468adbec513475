/*
 * Keeps a flag in the preferences for each pair of challenge and achievement, one kind for goals
 * passed and another for those passed by an ad. The two kinds don't touch each other, and a
 * further flag stands for all challenges at once.
 */
#include "game/save/ChallengeStorage.h"

#include "engine/storage/Preferences.h"

namespace {

// The kind keeps the flags apart: "GetOver", "c1" and "a1" give "ChallengeStorage_GetOver_c1_a1".
std::string Key(const char* kind, const std::string& challengeId, const std::string& achievementId) {
  return std::string("ChallengeStorage_") + kind + "_" + challengeId + "_" + achievementId;
}

}  // namespace

void ChallengeStorage::SetGotOver(const std::string& challengeId, const std::string& achievementId) {
  Preferences::SetInt(Key("GetOver", challengeId, achievementId), 1);
}
bool ChallengeStorage::IsGotOver(const std::string& challengeId, const std::string& achievementId) {
  return Preferences::GetInt(Key("GetOver", challengeId, achievementId)) == 1;
}
void ChallengeStorage::SetGotOverByAds(const std::string& challengeId, const std::string& achievementId) {
  Preferences::SetInt(Key("GetOverByAds", challengeId, achievementId), 1);
}
bool ChallengeStorage::IsGotOverByAds(const std::string& challengeId, const std::string& achievementId) {
  return Preferences::GetInt(Key("GetOverByAds", challengeId, achievementId)) == 1;
}
void ChallengeStorage::ResetGotOverByAds(const std::string& challengeId, const std::string& achievementId) {
  // Clears only the ad's flag; what SetGotOver stored stays.
  Preferences::SetInt(Key("GetOverByAds", challengeId, achievementId), 0);
}
void ChallengeStorage::UnlockAllChallenges() { Preferences::SetInt("UnlockAllChallengeKey", 1); }
// The flags of single goals don't take this one into account, so a caller must ask for both.
bool ChallengeStorage::IsAllChallengesUnlocked() { return Preferences::GetInt("UnlockAllChallengeKey") == 1; }
