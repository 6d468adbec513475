#pragma once
// The best players of a game mode. The last answer of the server is kept while the game runs.

#include <functional>
#include <vector>

#include "game/basis/GameMode.h"
#include "game/online/services/GamePlayer.h"

class GameModeLeaderboard {
 public:
  using OnPlayers = std::function<void(const std::vector<LeaderboardPlayer>& players)>;
  using OnFailed = std::function<void()>;

  explicit GameModeLeaderboard(GameMode mode) : mode_(mode) {}

  // None for a mode without a board.
  static GameModeLeaderboard* Of(GameMode mode);

  const std::vector<LeaderboardPlayer>& Players() const { return players_; }  // best first
  void LoadPlayers(OnPlayers onPlayers, OnFailed onFailed);
  // Nothing is sent, and nobody called, when the score is no news or too low for the board.
  void PostScore(int score, OnPlayers onPlayers = {}, OnFailed onFailed = {});
  bool HasPostedScore(int score) const;
  float MinimumScore() const;  // has to be beaten

 private:
  std::string PostedKey() const { return "Leaderboard" + NameOf(mode_); }
  void Keep(std::vector<LeaderboardPlayer> players);

  GameMode mode_;
  std::vector<LeaderboardPlayer> players_;
};
