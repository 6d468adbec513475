/*
 * Keeps no challenge progress. The queries return false for any pair of strings, and marking,
 * resetting or unlocking does not change them, so IsAllChallengesUnlocked is still false after
 * UnlockAllChallenges.
 */
#include "game/save/ChallengeStorage.h"

void ChallengeStorage::SetGotOver(const std::string&, const std::string&) {}
bool ChallengeStorage::IsGotOver(const std::string&, const std::string&) { return false; }
void ChallengeStorage::SetGotOverByAds(const std::string&, const std::string&) {}
bool ChallengeStorage::IsGotOverByAds(const std::string&, const std::string&) { return false; }
void ChallengeStorage::ResetGotOverByAds(const std::string&, const std::string&) {}
void ChallengeStorage::UnlockAllChallenges() {}
bool ChallengeStorage::IsAllChallengesUnlocked() { return false; }
