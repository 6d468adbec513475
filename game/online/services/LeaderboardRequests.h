#pragma once
// What is asked of the boards, and what they answer. A board is named by its key: that of a song, of all
// players by performance points, or of one player's best songs.

#include <string>
#include <vector>

#include "game/basis/GameMode.h"
#include "game/online/CloudServiceClient.h"
#include "game/online/services/GamePlayer.h"

// ---- The best players of a game mode ----

struct GetGameModeLeaderboardRequest : ExtendedRequest {
  std::string gameModeName;
  int gameMode = 0;

  explicit GetGameModeLeaderboardRequest(GameMode mode);
  CloudHttpClient::Pairs ToQuery() const;

  FIELDS_OF(ExtendedRequest, gameModeName, gameMode)
};

struct PostGameModeScoreRequest {
  std::string gameModeName;
  int gameMode = 0;
  GamePlayer player;
  int score = 0;

  PostGameModeScoreRequest(GameMode mode, int score);

  FIELDS(gameModeName, gameMode, player, score)
};

// To both.
struct GameModeLeaderboardResponse {
  int gameMode = 0;
  std::vector<LeaderboardPlayer> topPlayers;

  FIELDS(gameMode, topPlayers)
};

// ---- The best scores of a song ----

struct GetSongLeaderboardRequest : ExtendedRequest {
  std::string leaderboardKey;

  GetSongLeaderboardRequest(const std::string& songId, GameMode mode);

  FIELDS_OF(ExtendedRequest, leaderboardKey)
};

struct GetSongLeaderboardResponse {
  std::vector<SongLeaderboardPlayer> board;

  FIELDS(board)
};

struct PostSongScoreRequest : ExtendedRequest {
  std::string userKey, leaderboardKey;
  float value = 0;
  GameMode gameMode;

  PostSongScoreRequest(const std::string& songId, GameMode mode, float value);

  FIELDS_OF(ExtendedRequest, userKey, leaderboardKey, value, gameMode)
};

// ---- All players by performance points ----

struct GetTotalPPLeaderboardRequest : ExtendedRequest {
  std::string leaderboardKey;
  int top, before;  // rows from the first on, and before this player's

  GetTotalPPLeaderboardRequest();

  FIELDS_OF(ExtendedRequest, leaderboardKey, top, before)
};

struct GetTotalPPLeaderboardResponse {
  std::vector<LeaderboardPlayerPP> board, playerPosition;

  FIELDS(board, playerPosition)
};

struct PostTotalPPRequest : ExtendedRequest {
  std::string userKey, leaderboardKey;
  int value, maxRank;

  explicit PostTotalPPRequest(int value);

  FIELDS_OF(ExtendedRequest, userKey, leaderboardKey, value, maxRank)
};

// ---- A player's best songs ----

struct GetPlayerPPLeaderboardRequest : ExtendedRequest {
  std::string leaderboardKey;
  int top;

  // Without an id that of this device's player.
  explicit GetPlayerPPLeaderboardRequest(const std::string& playerId = "");
  static std::string MakeOwnLeaderboardKey();

  FIELDS_OF(ExtendedRequest, leaderboardKey, top)
};

struct PostPlayerPPRequest : ExtendedRequest {
  std::string userKey, leaderboardKey;
  int value, maxRank;

  // `maximum`: what the song could give at this difficulty.
  PostPlayerPPRequest(const std::string& songId, int pp, int maximum, DifficultyMode difficulty, float speed);

  FIELDS_OF(ExtendedRequest, userKey, leaderboardKey, value, maxRank)
};

// To both.
struct PlayerPPLeaderboardResponse {
  std::vector<LeaderboardSongPP> board;

  FIELDS(board)
};
