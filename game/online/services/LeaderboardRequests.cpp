/*
 * Fills in the requests for the boards, above all the keys that name a board and a row in it.
 * Board keys start with the package id, so each app has boards of its own. The helpers below are
 * shared by the reading and the posting requests, which therefore agree on a key; changing one
 * moves both to another board.
 */
#include "game/online/services/LeaderboardRequests.h"

#include "engine/core/Numbers.h"
#include "engine/services/Device.h"
#include "game/basis/GameConfig.h"
#include "game/save/PlayerStorage.h"

static std::string BoardKey(const std::string& name) { return Device().packageId + "_" + name; }
// Gives package, mode and song joined by "_", so one song has a separate board for each mode.
static std::string SongBoardKey(const std::string& songId, GameMode mode) {
  return BoardKey(NameOf(mode) + "_" + songId);
}
static std::string TotalPPKey() { return BoardKey(GameConfig::PP_RANKING_TABLE_KEY); }

GetGameModeLeaderboardRequest::GetGameModeLeaderboardRequest(GameMode mode)
    : gameModeName(NameOf(mode)), gameMode(int(mode)) {}

CloudHttpClient::Pairs GetGameModeLeaderboardRequest::ToQuery() const {
  return {
      {"os", os}, {"deviceId", deviceId}, {"gamePackageId", gamePackageId}, {"gameModeName", gameModeName}};
}

PostGameModeScoreRequest::PostGameModeScoreRequest(GameMode mode, int score)
    : gameModeName(NameOf(mode)), gameMode(int(mode)), score(score) {
  // GamePlayer's constructor leaves the avatar empty, so it is set here.
  player.avatarId = PlayerStorage::GetAvatarId();
}

GetSongLeaderboardRequest::GetSongLeaderboardRequest(const std::string& songId, GameMode mode)
    : leaderboardKey(SongBoardKey(songId, mode)) {}

PostSongScoreRequest::PostSongScoreRequest(const std::string& songId, GameMode mode, float value)
    : userKey(GamePlayer::CurrentUserKey()),
      leaderboardKey(SongBoardKey(songId, mode)),
      value(value),
      gameMode(mode) {}

GetTotalPPLeaderboardRequest::GetTotalPPLeaderboardRequest()
    : leaderboardKey(TotalPPKey()),
      top(GameConfig::TOP_PLAYER_PP_RANKING),
      before(GameConfig::NUM_PLAYER_PP_BEFORE) {}

PostTotalPPRequest::PostTotalPPRequest(int value)
    : userKey(GamePlayer::CurrentUserKey()),
      leaderboardKey(TotalPPKey()),
      value(value),
      maxRank(GameConfig::TOTAL_PLAYER_PP_RANKING) {}

// A player's own board hangs below the total one: its key is the total key, "_" and the player's
// id.
GetPlayerPPLeaderboardRequest::GetPlayerPPLeaderboardRequest(const std::string& playerId)
    : leaderboardKey(TotalPPKey() + "_" + (playerId.empty() ? Device().id : playerId)),
      top(GameConfig::TOP_PP_EACH_PLAYER) {}

// Goes through the constructor without an id, so posts land on the board that a default request
// reads.
std::string GetPlayerPPLeaderboardRequest::MakeOwnLeaderboardKey() {
  return GetPlayerPPLeaderboardRequest().leaderboardKey;
}

PostPlayerPPRequest::PostPlayerPPRequest(const std::string& songId, int pp, int maximum,
                                         DifficultyMode difficulty, float speed)
    : leaderboardKey(GetPlayerPPLeaderboardRequest::MakeOwnLeaderboardKey()),
      value(pp),
      maxRank(GameConfig::TOP_PP_EACH_PLAYER) {
  // The rows of this board are songs, so the song's key takes the place of the inherited device
  // id.
  deviceId = LeaderboardSongPP::SongKey(songId);
  // LeaderboardSongPP reads these parts by position, so their order must stay. Song "my_song" at
  // difficulty 2 with maximum 300 gives "my+song_2_300_" and then the speed.
  userKey =
      deviceId + "_" + std::to_string(int(difficulty)) + "_" + std::to_string(maximum) + "_" + ToText(speed);
}
