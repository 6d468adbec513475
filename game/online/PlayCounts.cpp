/*
 * Keeps a count of starts per song in one stored list. Each change loads the whole list, alters it
 * and saves it again; nothing is held in memory between calls.
 */
#include "game/online/PlayCounts.h"

#include <algorithm>

#include "game/basis/GameConfig.h"
#include "game/save/DataFileStore.h"

namespace {

std::string NumTimePlaySongTableKey() { return GameConfig::PLAYER_INFO_TABLE_KEY + "_NumTimePlaySongData"; }

}  // namespace

ListPlayerPPData PlayCounts::GetNumTimePlaySongData() {
  return DataFileStore::Load<ListPlayerPPData>(NumTimePlaySongTableKey()).value_or(ListPlayerPPData{});
}
void PlayCounts::SetListTimePlaySongData(const ListPlayerPPData& list) {
  DataFileStore::Save(list, NumTimePlaySongTableKey());
}

void PlayCounts::CountTimePlaySong(const std::string& songId) {
  ListPlayerPPData counts = GetNumTimePlaySongData();
  auto& list = counts.listPlayerPP;
  const auto song = std::find_if(list.begin(), list.end(),
                                 [&](const PlayerPPData& entry) { return entry.songId == songId; });
  // A new song goes to the end with a count of 1, which keeps the order of first starts. The cast
  // to void gives both branches the same type.
  song == list.end() ? list.push_back({songId, 1}) : void(++song->pp);
  SetListTimePlaySongData(counts);
}

PlayerPPData PlayCounts::GetSongPlayMost() {
  const auto list = GetNumTimePlaySongData().listPlayerPP;
  // Of songs with equal counts the first in the list wins, so the one started earliest.
  const auto most =
      std::max_element(list.begin(), list.end(), [](const auto& a, const auto& b) { return a.pp < b.pp; });
  return most == list.end() ? PlayerPPData{} : *most;
}
