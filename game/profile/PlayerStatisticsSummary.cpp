/*
 * Condenses rows of player data into a total, a best song and a favourite song. Rows from the
 * server and numbers from this device go through the same constructor, so both are judged by the
 * same rules. What no row mentions keeps its default, which the screen can tell from a real value.
 */
#include "game/profile/PlayerStatisticsSummary.h"

#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/online/PlayCounts.h"
#include "game/online/services/PlayerInfoServiceClient.h"

namespace {

// Value and name change together, so they belong to the same row. From -1, scores of 120, 300 and
// 300 leave the first 300 in place; a score of 0 is taken too.
void TakeHigher(const PlayerInfoRowData& row, int& value, std::string& name) {
  if (row.score <= value) return;
  value = row.score;
  name = PlayerStatisticsSummary::NameOfSong(row.SongId());
}

// As the server would send it back.
PlayerInfoRowData RowOf(PlayerInfoRowType type, const PlayerPPData& song) {
  PlayerInfoRowData row(type, song.pp, song.songId);
  row.playerId = row.UserKey();
  return row;
}

}  // namespace

PlayerStatisticsSummary::PlayerStatisticsSummary(const std::vector<PlayerInfoRowData>& rows) {
  for (const PlayerInfoRowData& row : rows) switch (row.RowType()) {
      // The total isn't compared: if there are several such rows, the last one counts.
      case PlayerInfoRowType::TotalPP: totalPP = row.score; break;
      case PlayerInfoRowType::MaxPPOfSong: TakeHigher(row, maxPPOfSong, maxPPSongName); break;
      case PlayerInfoRowType::FavoriteSong: TakeHigher(row, favoriteSongValue, favoriteSongName); break;
    }
}

PlayerStatisticsSummary PlayerStatisticsSummary::OfThisDevice() {
  std::vector<PlayerInfoRowData> rows = {
      RowOf(PlayerInfoRowType::TotalPP, {"", PlayerPPStore::GetAllSongTotalPP()})};
  const PlayerPPData best = PlayerPPStore::GetAllSongBestEntry(), favorite = PlayCounts::GetSongPlayMost();
  if (!best.songId.empty()) rows.push_back(RowOf(PlayerInfoRowType::MaxPPOfSong, best));
  if (!favorite.songId.empty()) rows.push_back(RowOf(PlayerInfoRowType::FavoriteSong, favorite));
  return PlayerStatisticsSummary(rows);
}

std::string PlayerStatisticsSummary::NameOfSong(const std::string& id) {
  constexpr size_t kLongestId = 40;
  const LevelController& level = *LevelController::ins;
  SongPtr song = level.GetSong(id);
  if (!song && level.songDataCharacterTest)  // a tune for trying singers out
    song = SongLists::Find(level.songDataCharacterTest->listSong, id);
  // An id without a song may come from a server's row; it is made into one line, with a limit of
  // 40, before it is shown.
  return song ? song->songName : TextUtil::OneLine(id, kLongestId);
}
