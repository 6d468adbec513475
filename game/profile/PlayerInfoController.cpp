/*
 * Fetches pictures of players and reports this player's records to the server. A picture comes
 * either from the catalogue at once or from a download routine, and reaches the caller as a shared
 * pointer in both cases. The report first fills the local statistics from songs that earned
 * points, then compares them with what the server last accepted and posts the differences.
 */
#include "game/profile/PlayerInfoController.h"

#include <algorithm>
#include <utility>

#include "engine/core/Numbers.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/image/ImageDownloader.h"
#include "game/online/Backend.h"
#include "game/online/PlayCounts.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/online/services/PlayerInfoServiceClient.h"
#include "game/save/SaveStore.h"

REGISTER(PlayerInfoController);
REGISTER(PlayerInfoUpdate);

namespace {

// Calls remember only when the server reports success. Otherwise the stored value stays old, and
// the comparison in the next run finds the same difference again.
void Post(const PlayerInfoRowData& row, std::function<void()> remember) {
  PlayerInfoServiceClient::PostPlayerInfo(PostPlayerInfoRequest(row),
                                          [remember](const GeneralResponse& reply) {
                                            if (reply.success) remember();
                                          });
}

// What is known already stays, if it isn't less.
void AddKnownSongs(const ListPlayerPPData& songs) {
  ListPlayerPPData counts = PlayCounts::GetNumTimePlaySongData();
  for (const PlayerPPData& song : songs.listPlayerPP) {
    PlayerPPStore::UpdateAllSongBest(song.songId, song.pp);
    // A song that earned points was played at least once, so one without a count starts at 1. With
    // A counted 5 times and B unknown, A stays at 5 and B gets 1.
    if (std::ranges::find(counts.listPlayerPP, song.songId, &PlayerPPData::songId) ==
        counts.listPlayerPP.end())
      counts.listPlayerPP.push_back({song.songId, 1});
  }
  PlayCounts::SetListTimePlaySongData(counts);
}

}  // namespace

std::string PlayerInfoController::MakeCustomAvatarPath(const std::string& avatarId) {
  return Files::Data() + "/custom_avatars/" + avatarId + ".jpeg";
}

// A face from the catalogue arrives before this returns; a custom picture arrives later, from the
// routine. Callers must cope with both.
void PlayerInfoController::GetAvatarIcon(const std::string& avatarId, OnAvatar onSuccess,
                                         std::function<void()> onFailed) {
  if (!avatarId.starts_with("custom")) {
    // The catalogue's face isn't the caller's to delete. The empty deleter lets it travel as a
    // shared pointer without being destroyed when the last holder lets go.
    const auto stays = [](Sprite*) {};
    const Ref<Sprite> face = LevelController::ins->songData->GetCharacterIcon(avatarId);
    return onSuccess(std::shared_ptr<Sprite>(face.Get(), stays));
  }
  StartRoutine(DownloadAvatar(avatarId, std::move(onSuccess), std::move(onFailed)));
}

// Takes its arguments by value: the routine goes on after the caller has returned, when references
// could be dangling.
Routine<> PlayerInfoController::DownloadAvatar(std::string avatarId, OnAvatar onSuccess,
                                               std::function<void()> onFailed) {
  Ref<TextureSprite> picture;
  // The id becomes part of a file path and may come from another player, so it must be a plain
  // name. A refused id, or no address for avatars, leaves picture empty and ends in onFailed.
  if (Files::IsPlainName(avatarId) && !Backend().avatars.empty()) {
    const std::string url = Backend().avatars + "/avatars/" + Url::Escape(avatarId) + ".jpeg";
    picture = co_await ImageDownloader::DownloadImageCor(url, MakeCustomAvatarPath(avatarId));
  }
  if (picture) {
    // Unlike the catalogue's face, this one has the usual deleter: the picture goes with its last
    // holder.
    onSuccess(std::shared_ptr<Sprite>(picture.Get()));
  } else if (onFailed) {
    onFailed();
  }
}

void PlayerInfoController::CheckAndUpdatePlayerStatisticsDataFromSongPPLeadeboard() {
  if (!PlayerInfoServiceClient::IsOn() || SaveStore::IsStatisticsFromPPInfo()) return;
  // Marked before the request, so a second call doesn't ask again while the reply is on its way.
  SaveStore::SetStatisticsFromPPInfo(1);
  const ListPlayerPPData top = PlayerPPStore::LoadTopList();
  if (!top.listPlayerPP.empty()) return AddKnownSongs(top);
  LeaderboardServiceClient::GetPlayerPPLeaderboard(
      GetPlayerPPLeaderboardRequest(), [](const PlayerPPLeaderboardResponse& reply) {
        ListPlayerPPData songs;
        // In the rows of this board, PlayerId() holds the id of a song. The points are cut to a
        // whole number.
        for (const LeaderboardSongPP& song : reply.board)
          songs.listPlayerPP.push_back({song.PlayerId(), TruncToInt(song.score)});
        if (!songs.listPlayerPP.empty()) AddKnownSongs(songs);
      });
}

void PlayerInfoController::CheckAndUpdatePlayerInfoCloud() {
  // Comes first, so that songs from the local top list are in the stores before these are read
  // below. Songs from a server's reply may arrive too late for this run.
  CheckAndUpdatePlayerStatisticsDataFromSongPPLeadeboard();
  // The order matters: while the service is off, the flag isn't touched, and a later call in the
  // same run can still report.
  if (!PlayerInfoServiceClient::IsOn() || std::exchange(isUpdatePlayerInfoToCloud_, true)) return;
  const int total = PlayerPPStore::GetAllSongTotalPP();
  const PlayerPPData best = PlayerPPStore::GetAllSongBestEntry(), favorite = PlayCounts::GetSongPlayMost();
  // With 900 accepted and 1000 reached, 1000 is posted; once it is accepted, 1000 < 1000 is false
  // and nothing more goes out.
  if (SaveStore::GetTotalPPAllTimeCloud() < total)
    Post({PlayerInfoRowType::TotalPP, total}, [total] { SaveStore::SetTotalPPAllTimeCloud(total); });
  if (SaveStore::GetMaxPPOfSongCloud() < best.pp)
    Post({PlayerInfoRowType::MaxPPOfSong, best.pp, best.songId},
         [best] { SaveStore::SetMaxPPOfSongCloud(best.pp); });
  // Compared by song, not by count: if the same song goes from 5 plays to 6, nothing is sent.
  if (SaveStore::GetFavoriteSongCloud() != favorite.songId)
    Post({PlayerInfoRowType::FavoriteSong, favorite.pp, favorite.songId},
         [favorite] { SaveStore::SetFavoriteSongCloud(favorite.songId); });
}
