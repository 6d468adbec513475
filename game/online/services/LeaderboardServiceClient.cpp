/*
 * Sends the leaderboard requests and passes the replies on. Game mode boards have paths of their
 * own and use the client data token. All other boards share one path and the song leaderboard
 * token, and the key in the request tells them apart. Those calls first check their switch and
 * return without a callback if it is off. SendRequest then takes the reply to the caller, in two
 * of the posts by way of IfTaken.
 */
#include "game/online/services/LeaderboardServiceClient.h"

#include "engine/core/Log.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/online/PlayerPPStore.h"

namespace {

// The backend need not say more than that all went well.
struct TakenResponse {
  // Starts as true so that a reply without this field can still count as taken.
  bool success = true;
  FIELDS(success)
};

const std::string kBoards = "/songLeaderboard/leaderboard";  // all that have a key

// Adds the space after `what` itself. It is a std::string because two plain literals can't be
// joined with "+".
template <class Request>
void LogPost(const char* what, const Request& request) {
  Log::Info(what + std::string(" ") + ToJson(request).Print({.indented = true}));
}

// Turns callbacks without arguments into one that SendRequest can call with the reply. A reply
// that was read but says no goes to `onFailed`, and either callback may be empty. Both are
// captured by value, as the lambda outlives this call.
auto IfTaken(std::function<void()> onSuccess, std::function<void()> onFailed) {
  return [onSuccess, onFailed](const TakenResponse& response) {
    const auto& then = response.success ? onSuccess : onFailed;
    if (then) then();
  };
}

}  // namespace

// No switch is asked here. The query comes from ToQuery, which names the mode by its text and
// leaves its number out.
void LeaderboardServiceClient::GetGameModeLeaderboard(const GetGameModeLeaderboardRequest& request,
                                                      OnSuccess<GameModeLeaderboardResponse> onSuccess,
                                                      OnFailed onFailed) {
  SendRequest(CloudHttpClient::Get(UrlOf("/leaderboard/"), ClientDataToken(), request.ToQuery()), onSuccess,
              onFailed);
}

// The reply has the same form as for reading, so the caller gets the board's top players without
// asking again.
void LeaderboardServiceClient::PostGameModeScore(const PostGameModeScoreRequest& request,
                                                 OnSuccess<GameModeLeaderboardResponse> onSuccess,
                                                 OnFailed onFailed) {
  SendRequest(CloudHttpClient::Post(UrlOf("/leaderboard/player"), request, ClientDataToken()), onSuccess,
              onFailed);
}

// Both settings must be on: with the song boards at 1 but API requests at 0 this is false.
bool LeaderboardServiceClient::AreSongBoardsOn() {
  return GameConfig::IS_ENABLE_SONG_LEADERBOARD >= 1 && GameConfig::IS_CALL_API_REQUEST > 0;
}

// Only the key is sent of the request. A caller that shows a waiting state should ask
// AreSongBoardsOn first, since with the boards off neither callback ends it.
void LeaderboardServiceClient::GetSongLeaderboard(const GetSongLeaderboardRequest& request,
                                                  OnSuccess<GetSongLeaderboardResponse> onSuccess,
                                                  OnFailed onFailed) {
  if (!AreSongBoardsOn()) return;
  const Pairs query = {{"leaderboardKey", request.leaderboardKey}};
  SendRequest(CloudHttpClient::Get(UrlOf(kBoards), SongLeaderboardToken(), query), onSuccess, onFailed);
}

void LeaderboardServiceClient::PostSongScore(const PostSongScoreRequest& request,
                                             std::function<void()> onSuccess, OnFailed onFailed) {
  if (!AreSongBoardsOn()) return;
  LogPost("PostSongScore", request);
  // `onFailed` goes in twice: through IfTaken for a reply that says no, and directly for a request
  // that fails.
  SendRequest<TakenResponse>(CloudHttpClient::Post(UrlOf(kBoards), request, SongLeaderboardToken()),
                             IfTaken(onSuccess, onFailed), onFailed);
}

void LeaderboardServiceClient::GetTotalPPLeaderboard(const GetTotalPPLeaderboardRequest& request,
                                                     OnSuccess<GetTotalPPLeaderboardResponse> onSuccess,
                                                     OnFailed onFailed) {
  if (!PlayerPPStore::IsPPRankingEnabled()) return;
  // Made once as text, for both the log and the query.
  const std::string top = std::to_string(request.top), before = std::to_string(request.before);
  DebugLog::Log("GetTotalPPLeaderboard :: request param :: leaderboardKey = " + request.leaderboardKey +
                " deviceId = " + request.deviceId + " top = " + top + " before = " + before);
  // The device id goes along because `before` counts rows relative to this player, whom the
  // board's key doesn't name.
  const Pairs query = {{"leaderboardKey", request.leaderboardKey},
                       {"deviceId", request.deviceId},
                       {"top", top},
                       {"before", before}};
  SendRequest(CloudHttpClient::Get(UrlOf(kBoards), SongLeaderboardToken(), query), onSuccess, onFailed);
}

void LeaderboardServiceClient::PostTotalPP(const PostTotalPPRequest& request, std::function<void()> onSuccess,
                                           OnFailed onFailed) {
  if (!PlayerPPStore::IsPPRankingEnabled()) return;
  LogPost("PostTotalPP", request);
  SendRequest<TakenResponse>(CloudHttpClient::Post(UrlOf(kBoards), request, SongLeaderboardToken()),
                             IfTaken(onSuccess, onFailed), onFailed);
}

// Needs no device id, unlike the total board, because the key already ends in the player's id.
void LeaderboardServiceClient::GetPlayerPPLeaderboard(const GetPlayerPPLeaderboardRequest& request,
                                                      OnSuccess<PlayerPPLeaderboardResponse> onSuccess,
                                                      OnFailed onFailed) {
  if (!PlayerPPStore::IsPPRankingEnabled()) return;
  const Pairs query = {{"leaderboardKey", request.leaderboardKey}, {"top", std::to_string(request.top)}};
  SendRequest(CloudHttpClient::Get(UrlOf(kBoards), SongLeaderboardToken(), query), onSuccess, onFailed);
}

// The reply is the player's board and not a mere confirmation, so it goes to `onSuccess` as it is,
// without IfTaken.
void LeaderboardServiceClient::PostPlayerPP(const PostPlayerPPRequest& request,
                                            OnSuccess<PlayerPPLeaderboardResponse> onSuccess,
                                            OnFailed onFailed) {
  if (!PlayerPPStore::IsPPRankingEnabled()) return;
  LogPost("PostPlayerPP", request);
  SendRequest(CloudHttpClient::Post(UrlOf(kBoards), request, SongLeaderboardToken()), onSuccess, onFailed);
}
