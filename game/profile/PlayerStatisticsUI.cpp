#include "game/profile/PlayerStatisticsUI.h"

#include "engine/ui/Text.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/online/PlayCounts.h"

REGISTER(PlayerStatisticsUI);

namespace {

const std::string kNothingYet = "???";

// Songs can leave the catalogue.
std::string NameOfSong(const std::string& id) {
  const SongPtr song = LevelController::ins->GetSong(id);
  return song ? song->songName : id;
}

}  // namespace

void PlayerStatisticsUI::Enable() {
  const int total = PlayerPPStore::GetAllSongTotalPP();
  const PlayerPPData best = PlayerPPStore::GetAllSongBestEntry(), favorite = PlayCounts::GetSongPlayMost();
  totalPPTxt->text = total ? std::to_string(total) : kNothingYet;
  maxPPOfSongTxt->text = best.pp ? NameOfSong(best.songId) + " - " + std::to_string(best.pp) : kNothingYet;
  favoriteSongTxt->text = favorite.songId.empty() ? kNothingYet : NameOfSong(favorite.songId);
}
