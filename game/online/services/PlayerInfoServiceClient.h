#pragma once

#include <vector>

#include "game/online/CloudServiceClient.h"
#include "game/online/services/GamePlayer.h"

// A player's statistics come in rows, one a kind. `subData` is the song that it is about.
NAMED_ENUM(PlayerInfoRowType, TotalPP, MaxPPOfSong, FavoriteSong)

struct PlayerInfoRowData : GamePlayer {
  PlayerInfoRowType type = PlayerInfoRowType::TotalPP;
  std::string subData;
  int score = 0;

  PlayerInfoRowData() = default;
  PlayerInfoRowData(PlayerInfoRowType type, int score, std::string subData = "");
  std::string UserKey() const;  // "FavoriteSong_" and the song's id
  // Rows from the backend have that key as their `playerId`, and nothing in the two fields above.
  PlayerInfoRowType RowType() const;
  std::string SongId() const;

  FIELDS_OF(GamePlayer, type, subData, score)
};

struct GetPlayerInfoRequest : ExtendedRequest {
  std::string leaderboardKey;

  // Without an id that of this device's player.
  explicit GetPlayerInfoRequest(const std::string& playerId = "");

  FIELDS_OF(ExtendedRequest, leaderboardKey)
};

struct GetPlayerInfoResponse {
  std::vector<PlayerInfoRowData> board;

  FIELDS(board)
};

struct PostPlayerInfoRequest : ExtendedRequest {
  std::string userKey, leaderboardKey;
  int value;

  explicit PostPlayerInfoRequest(const PlayerInfoRowData& row);

  FIELDS_OF(ExtendedRequest, userKey, leaderboardKey, value)
};

struct UploadAvatarResponse {
  bool success = false;
  std::string avatarId;

  FIELDS(success, avatarId)
};

// Statistics of players, and a picture of the own one.
class PlayerInfoServiceClient : public CloudServiceClient {
 public:
  // Switched off, nothing is sent and nobody is called.
  static bool IsOn();
  static void GetPlayerInfo(const GetPlayerInfoRequest& request, OnSuccess<GetPlayerInfoResponse> onSuccess,
                            OnFailed onFailed = {});
  static void PostPlayerInfo(const PostPlayerInfoRequest& request, OnSuccess<GeneralResponse> onSuccess = {},
                             OnFailed onFailed = {});

  // `jpeg` is the whole file.
  static void UploadAvatar(const std::string& fileName, const std::string& jpeg,
                           OnSuccess<UploadAvatarResponse> onSuccess, OnFailed onFailed = {});
};
