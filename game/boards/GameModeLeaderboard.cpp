/*
 * Keeps one board for each of four game modes, with the players of the server's last answer sorted
 * best first. Loading answers from that list when it holds anybody and asks the server otherwise.
 * Posting sends a score only if it is news, replaces the list with the reply and notes in the
 * preferences what was posted.
 */
#include "game/boards/GameModeLeaderboard.h"

#include <algorithm>
#include <map>

#include "engine/core/Stage.h"
#include "engine/storage/Preferences.h"
#include "game/online/services/LeaderboardServiceClient.h"

namespace {

std::map<GameMode, GameModeLeaderboard> boards;
OnReset reset([] { boards.clear(); });

}  // namespace

GameModeLeaderboard* GameModeLeaderboard::Of(GameMode mode) {
  // Filled at first use, and again after a reset. A map leaves its entries where they are, so the
  // pointers handed out hold until the boards are cleared.
  if (boards.empty())
    for (GameMode one :
         {GameMode::StoryMode, GameMode::FreePlay, GameMode::FreePlayNoteUp, GameMode::TilesHopFreePlay})
      boards.emplace(one, one);
  const auto board = boards.find(mode);
  return board == boards.end() ? nullptr : &board->second;
}

void GameModeLeaderboard::Keep(std::vector<LeaderboardPlayer> players) {
  players_ = std::move(players);
  // Equal scores stay in the server's order. MinimumScore relies on the lowest being last.
  std::ranges::stable_sort(players_, std::greater(), &LeaderboardPlayer::score);
}

void GameModeLeaderboard::LoadPlayers(OnPlayers onPlayers, OnFailed onFailed) {
  // Here the callback runs before LoadPlayers returns. An empty list counts as not loaded, so the
  // server is asked again.
  if (!players_.empty()) return onPlayers(players_);
  const auto keep = [this, onPlayers](const GameModeLeaderboardResponse& reply) {
    Keep(reply.topPlayers);
    onPlayers(players_);
  };
  LeaderboardServiceClient::GetGameModeLeaderboard(GetGameModeLeaderboardRequest(mode_), keep,
                                                   std::move(onFailed));
}

void GameModeLeaderboard::PostScore(int score, OnPlayers onPlayers, OnFailed onFailed) {
  // With no players loaded the minimum says nothing yet, so the score is sent.
  if (HasPostedScore(score) || (!players_.empty() && score <= MinimumScore())) return;
  const auto keep = [=, this](const GameModeLeaderboardResponse& reply) {
    if (reply.topPlayers.empty()) {  // a board that took the score has at least this player
      if (onFailed) onFailed();
      return;
    }
    Keep(reply.topPlayers);
    // Noted only once the server has taken it, so a failed post can be tried again. It has to come
    // before the callback, which may post the same score again: HasPostedScore then ends the
    // circle.
    Preferences::SetInt(PostedKey(), score);
    if (onPlayers) onPlayers(players_);
  };
  LeaderboardServiceClient::PostGameModeScore(PostGameModeScoreRequest(mode_, score), keep, onFailed);
}

bool GameModeLeaderboard::HasPostedScore(int score) const {
  return Preferences::GetInt(PostedKey()) >= score;
}

float GameModeLeaderboard::MinimumScore() const {
  constexpr size_t kFull = 100;
  // With 99 players any score above 0 gets in; with 100 it has to beat the last one.
  return players_.size() < kFull ? 0 : players_.back().score;
}
