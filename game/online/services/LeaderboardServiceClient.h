/*
 * Each call takes a request whose constructor has already chosen the board, and hands the outcome
 * to one of two callbacks. Posting a game mode score or a song's performance points answers with a
 * board; posting a song score or a total answers only whether it was taken.
 */
#pragma once

#include "game/online/services/LeaderboardRequests.h"

// The online boards. Those of songs and of performance points can be switched off; then nothing is sent and
// nobody is called.
class LeaderboardServiceClient : public CloudServiceClient {
 public:
  // The two game mode calls have no switch and are sent whatever the settings for the other
  // boards.
  static void GetGameModeLeaderboard(const GetGameModeLeaderboardRequest& request,
                                     OnSuccess<GameModeLeaderboardResponse> onSuccess,
                                     OnFailed onFailed = {});
  static void PostGameModeScore(const PostGameModeScoreRequest& request,
                                OnSuccess<GameModeLeaderboardResponse> onSuccess, OnFailed onFailed = {});

  // Governs the two song calls below. Those for performance points ask PlayerPPStore instead, so
  // one group can be on while the other is off.
  static bool AreSongBoardsOn();
  static void GetSongLeaderboard(const GetSongLeaderboardRequest& request,
                                 OnSuccess<GetSongLeaderboardResponse> onSuccess, OnFailed onFailed = {});
  static void PostSongScore(const PostSongScoreRequest& request, std::function<void()> onSuccess,
                            OnFailed onFailed = {});

  static void GetTotalPPLeaderboard(const GetTotalPPLeaderboardRequest& request,
                                    OnSuccess<GetTotalPPLeaderboardResponse> onSuccess,
                                    OnFailed onFailed = {});
  // Both callbacks may be left out, for a caller that doesn't need to know how it ended.
  static void PostTotalPP(const PostTotalPPRequest& request, std::function<void()> onSuccess = {},
                          OnFailed onFailed = {});
  static void GetPlayerPPLeaderboard(const GetPlayerPPLeaderboardRequest& request,
                                     OnSuccess<PlayerPPLeaderboardResponse> onSuccess,
                                     OnFailed onFailed = {});
  static void PostPlayerPP(const PostPlayerPPRequest& request,
                           OnSuccess<PlayerPPLeaderboardResponse> onSuccess, OnFailed onFailed = {});
};
