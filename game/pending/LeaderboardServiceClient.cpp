/*
 * Sends no score to a leaderboard.
 */
#include "game/online/LeaderboardServiceClient.h"

// The completion callback is not run, so follow-up work placed in it does not happen.
void LeaderboardServiceClient::PostPlayerPP(const std::string&, int, int, DifficultyMode, float,
                                            std::function<void()>) {}
void LeaderboardServiceClient::PostTotalPP(int) {}
