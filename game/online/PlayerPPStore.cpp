/*
 * Works out what a played song is worth and keeps the player's best results in two stored lists: a
 * short one of top songs, which gives the weighted total, and one of all songs, which gives a
 * plain sum. Both go through Raise, so a song has one entry and its points never go down there.
 * Each operation loads its list afresh and writes it back only after a change.
 */
#include "game/online/PlayerPPStore.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "game/basis/GameConfig.h"
#include "game/save/DataFileStore.h"
#include "game/save/SaveStore.h"

namespace {

using List = std::vector<PlayerPPData>;

bool IsWorthLess(const PlayerPPData& a, const PlayerPPData& b) { return a.pp < b.pp; }

List::iterator Find(List& list, const std::string& songId) {
  return std::find_if(list.begin(), list.end(),
                      [&](const PlayerPPData& song) { return song.songId == songId; });
}

std::string AllSongFile() { return GameConfig::PP_RANKING_TABLE_KEY + "_AllSongPP"; }

}  // namespace

bool ListPlayerPPData::Raise(const std::string& songId, int pp) {
  const auto song = Find(listPlayerPP, songId);
  if (song == listPlayerPP.end()) {
    // A song that isn't listed yet is added whatever its points, even with 0.
    listPlayerPP.push_back({songId, pp});
    return true;
  }
  if (song->pp >= pp) return false;
  song->pp = pp;
  return true;
}

bool PlayerPPStore::IsPPRankingEnabled() {
  return GameConfig::PP_RANKING_ENABLE >= 1 && GameConfig::IS_CALL_API_REQUEST > 0;
}

bool PlayerPPStore::IsGameModeCounted(GameMode mode) {
  return mode == GameMode::FreePlay || mode == GameMode::StoryMode;
}

// ---- What a song is worth ----------------------------------------------------------------------------

int PlayerPPStore::CalculateMaxPP(float seconds, float speedRate, int base, float noteGap, int specialBonus) {
  // Guards the division below, so a song without a note gap is worth nothing.
  if (noteGap <= 0) return 0;
  // For example, 120 seconds, speed 1, base 5, a gap of 0.5 and no bonus give (2 + 1 + 5 + 2 + 0)
  // * 10 = 100.
  return TruncToInt(
      std::ceil((seconds / 60 + speedRate + float(base) + 1 / noteGap + float(specialBonus)) * 10));
}

float PlayerPPStore::GetDifficultyRatio(DifficultyMode difficulty) {
  switch (difficulty) {
    case DifficultyMode::easy: return GameConfig::MAX_PP_RATIO_EASY;
    case DifficultyMode::normal: return GameConfig::MAX_PP_RATIO_NORMAL;
    case DifficultyMode::hard: return GameConfig::MAX_PP_RATIO_HARD;
    default: return GameConfig::MAX_PP_RATIO_HELL;
  }
}

// Only a real remainder is rounded up, not the noise of the digits behind it.
int PlayerPPStore::CalculatePP(float accuracy, int maximum) {
  // Accuracy is in percent: 95 with a maximum of 333 gives 316.35, which becomes 317.
  return TruncToInt(std::ceil(RoundTo(accuracy * double(maximum) / 100, 4)));
}

// ---- The best songs, which count ---------------------------------------------------------------------

bool PlayerPPStore::UpdateTopList(const std::string& songId, int pp) {
  if (pp < 1) return false;
  ListPlayerPPData top = LoadTopList();
  List& list = top.listPlayerPP;
  // Only a new song needs a free place; one that is listed already is just raised below.
  if (Find(list, songId) == list.end() && int(list.size()) >= GameConfig::TOP_PP_EACH_PLAYER) {
    const auto least = std::min_element(list.begin(), list.end(), IsWorthLess);
    // Equal points don't push out an old entry. An empty list gets here only when the limit is 0
    // or less, and then nothing is added.
    if (least == list.end() || least->pp >= pp) return false;
    list.erase(least);
  }
  if (!top.Raise(songId, pp)) return false;
  // GetWeightedTotalPP weighs songs by their position, so the best must come first.
  std::stable_sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return IsWorthLess(b, a); });
  SaveStore::SetPlayerPPList(ToJson(top).Print());
  return true;
}

ListPlayerPPData PlayerPPStore::LoadTopList() {
  ListPlayerPPData top;
  FromJson(Json::Parse(SaveStore::GetPlayerPPList()), top);
  return top;
}

// The best song counts in full, each one after it a little less.
int PlayerPPStore::GetWeightedTotalPP() {
  const List list = LoadTopList().listPlayerPP;
  const int count = std::min(GameConfig::TOP_PP_EACH_PLAYER, int(list.size()));
  int total = 0;
  for (int i = 0; i < count; ++i) {
    // Whole-number division sets the step: a limit of 20 gives steps of 5, so 100, 95 and so on
    // down to 5 percent. With a limit of 0 the loop doesn't run, so nothing is divided by it.
    const int percent = 100 - 100 / GameConfig::TOP_PP_EACH_PLAYER * i;
    // Each song is rounded up on its own, before the sum: 95 percent of 33 is 31.35 and adds 32.
    total += TruncToInt(std::ceil(double(percent) * list[i].pp / 100));
  }
  return total;
}

// ---- All songs ---------------------------------------------------------------------------------------

ListPlayerPPData PlayerPPStore::LoadAllSongList() {
  return DataFileStore::Load<ListPlayerPPData>(AllSongFile()).value_or(ListPlayerPPData{});
}
void PlayerPPStore::SaveAllSongList(const ListPlayerPPData& list) {
  DataFileStore::Save(list, AllSongFile());
}

void PlayerPPStore::UpdateAllSongBest(const std::string& songId, int pp) {
  ListPlayerPPData all = LoadAllSongList();
  if (all.Raise(songId, pp)) SaveAllSongList(all);
}

int PlayerPPStore::GetAllSongTotalPP() {
  int total = 0;
  for (const PlayerPPData& song : LoadAllSongList().listPlayerPP) total += song.pp;
  return total;
}

PlayerPPData PlayerPPStore::GetAllSongBestEntry() {
  const List list = LoadAllSongList().listPlayerPP;
  const auto best = std::max_element(list.begin(), list.end(), IsWorthLess);
  return best == list.end() ? PlayerPPData{} : *best;
}
