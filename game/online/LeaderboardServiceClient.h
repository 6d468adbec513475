#pragma once

#include <functional>
#include <string>

#include "game/basis/GameMode.h"

// Sends the player's results to the leaderboards.
class LeaderboardServiceClient {
 public:
  // `maximum`: what the song could give at this difficulty. A failure is told to nobody.
  static void PostPlayerPP(const std::string& songId, int pp, int maximum, DifficultyMode difficulty,
                           float speedRate, std::function<void()> onPosted);
  static void PostTotalPP(int pp);
};
