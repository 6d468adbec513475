/*
 * Records, submits and grants nothing after a game, and gives zero for the bonus amounts.
 */
#include "game/play/GameController.h"

void GameController::FillPlayRecord() {}
void GameController::FinishPlayRecord() {}
void GameController::PushFinishedGameActivity() {}
void GameController::PushGameOverActivity() {}
void GameController::WriteSongResult(GameResultType) {}
void GameController::GrantCoinBonus(GameResultType) {}
// Returns 0 directly and does not start from GetDefaultCoinBonus, so changing that default alone
// leaves this result as it is.
int GameController::ComputeCoinBonus(GameResultType) { return 0; }
int GameController::GetDefaultCoinBonus(DifficultyMode) const { return 0; }
void GameController::GrantGachaItemBonus(GameResultType) {}
void GameController::SubmitPlayerPP(GameResultType) {}
// Zero is not the neutral factor 1: a speed of 2 multiplied by this rate becomes 0.
float GameController::GetHellSpeedRate() const { return 0; }
