/*
 * Tells whether PP ranking is on from two configuration values; the remaining calculations and
 * lists return zeros, false or empty results and store nothing.
 */
#include "game/online/PlayerPPStore.h"

#include "game/basis/GameConfig.h"

bool PlayerPPStore::IsPPRankingEnabled() {
  // Both switches must be on: with PP_RANKING_ENABLE at 1 and IS_CALL_API_REQUEST at 0 the result
  // is false.
  return GameConfig::PP_RANKING_ENABLE >= 1 && GameConfig::IS_CALL_API_REQUEST > 0;
}
bool PlayerPPStore::IsGameModeCounted(GameMode) { return false; }
int PlayerPPStore::CalculateMaxPP(float, float, int, float, int) { return 0; }
float PlayerPPStore::GetDifficultyRatio(DifficultyMode) { return 0; }
int PlayerPPStore::CalculatePP(float, int) { return 0; }
// False whatever the score, so the list is not reported as changed.
bool PlayerPPStore::UpdateTopList(const std::string&, int) { return false; }
ListPlayerPPData PlayerPPStore::LoadTopList() { return {}; }
int PlayerPPStore::GetWeightedTotalPP() { return 0; }
ListPlayerPPData PlayerPPStore::LoadAllSongList() { return {}; }
void PlayerPPStore::SaveAllSongList(const ListPlayerPPData&) {}
void PlayerPPStore::UpdateAllSongBest(const std::string&, int) {}
int PlayerPPStore::GetAllSongTotalPP() { return 0; }
PlayerPPData PlayerPPStore::GetAllSongBestEntry() { return {}; }
