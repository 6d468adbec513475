/*
 * Reads and posts the rows of a player's statistics and uploads an avatar picture. The rows live
 * on a board for each player, at the same path as the song boards, and a row's kind and song are
 * packed into its user key. Posting builds that key and reading takes it apart from `playerId`.
 * The upload goes its own way through Http.
 */
#include "game/online/services/PlayerInfoServiceClient.h"

#include "engine/net/Http.h"
#include "engine/services/Device.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"

namespace {

const std::string kBoards = "/songLeaderboard/leaderboard";

template <class Request>
void LogRequest(const char* what, const Request& request) {
  DebugLog::Log(what + std::string(" ") + ToJson(request).Print({.indented = true}));
}

}  // namespace

PlayerInfoRowData::PlayerInfoRowData(PlayerInfoRowType type, int score, std::string subData)
    : type(type), subData(std::move(subData)), score(score) {}

// The "_" is there even without a song: a total gives "TotalPP_", a favorite "my_song" gives
// "FavoriteSong_my_song".
std::string PlayerInfoRowData::UserKey() const { return NameOf(type) + "_" + subData; }

// Reads up to the first "_", or the whole text if there is none.
PlayerInfoRowType PlayerInfoRowData::RowType() const {
  return EnumFrom(playerId.substr(0, playerId.find('_')), PlayerInfoRowType::TotalPP, true);
}
// Splits at the first "_" only, so a song's id keeps its own: "FavoriteSong_my_song" gives
// "my_song".
std::string PlayerInfoRowData::SongId() const {
  const size_t end = playerId.find('_');
  return end == playerId.npos ? "" : playerId.substr(end + 1);
}

// May use the package and device ids because the base, which holds them, is constructed first.
GetPlayerInfoRequest::GetPlayerInfoRequest(const std::string& playerId)
    : leaderboardKey(gamePackageId + "_" + GameConfig::PLAYER_INFO_TABLE_KEY + "_" +
                     (playerId.empty() ? deviceId : playerId)) {}

// Takes the key from a request without an id, so a row can only be posted to this device's own
// board.
PostPlayerInfoRequest::PostPlayerInfoRequest(const PlayerInfoRowData& row)
    : userKey(row.UserKey()), leaderboardKey(GetPlayerInfoRequest().leaderboardKey), value(row.score) {}

bool PlayerInfoServiceClient::IsOn() { return GameConfig::PLAYER_INFO_CLOUD_ENABLE > 0; }

void PlayerInfoServiceClient::GetPlayerInfo(const GetPlayerInfoRequest& request,
                                            OnSuccess<GetPlayerInfoResponse> onSuccess, OnFailed onFailed) {
  if (!IsOn()) return;
  LogRequest("GetPlayerInfo", request);
  const Pairs query = {{"leaderboardKey", request.leaderboardKey}};
  SendRequest(CloudHttpClient::Get(UrlOf(kBoards), SongLeaderboardToken(), query), onSuccess, onFailed);
}

void PlayerInfoServiceClient::PostPlayerInfo(const PostPlayerInfoRequest& request,
                                             OnSuccess<GeneralResponse> onSuccess, OnFailed onFailed) {
  if (!IsOn()) return;
  LogRequest("PostPlayerInfo", request);
  SendRequest(CloudHttpClient::Post(UrlOf(kBoards), request, SongLeaderboardToken()), onSuccess, onFailed);
}

// Sends a form with a file in it rather than JSON, so it does the backend check and the reading of
// the reply here. IsOn isn't asked.
void PlayerInfoServiceClient::UploadAvatar(const std::string& fileName, const std::string& jpeg,
                                           OnSuccess<UploadAvatarResponse> onSuccess, OnFailed onFailed) {
  const auto read = [onSuccess, onFailed](const HttpReply& reply) {
    UploadAvatarResponse response;
    // A bad reply becomes an empty Json, which is no object, so it ends in `onFailed` like a body
    // that can't be read. A readable reply with `success` false still goes to `onSuccess`, and the
    // caller has to look at the flag.
    const Json json = reply.IsGood() ? Json::Parse(reply.body) : Json();
    if (json.IsObject() && FromJson(json, response)) {
      if (onSuccess) onSuccess(response);
    } else if (onFailed) {
      onFailed();
    }
  };
  // Calls `read` directly, so the callback runs before UploadAvatar returns.
  if (!HasBackend()) return read({.error = "there is no backend"});
  Http::Send({.url = UrlOf("/userAsset/avatar/file"),
              .method = "POST",
              .headers = ClientDataToken(),
              .form = {{"deviceId", Device().id}, {"avatar", jpeg, fileName, "image/jpeg"}}},
             read);
}
