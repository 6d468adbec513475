#include "game/play/GameController.h"

float GameController::GetAccuracy() const { return 0; }
float GameController::GetPerfectPercent() const { return 0; }
int GameController::GetTopPercent() const { return 0; }
std::string GameController::GetRatingFC() const { return {}; }
void GameController::OnUpdateAccuracy() {}
void GameController::FillPlayRecord() {}
void GameController::FinishPlayRecord() {}
void GameController::PushFinishedGameActivity() {}
void GameController::PushGameOverActivity() {}
void GameController::WriteSongResult(GameResultType) {}
void GameController::GrantCoinBonus(GameResultType) {}
int GameController::ComputeCoinBonus(GameResultType) { return 0; }
int GameController::GetDefaultCoinBonus(DifficultyMode) const { return 0; }
void GameController::GrantGachaItemBonus(GameResultType) {}
void GameController::SubmitPlayerPP(GameResultType) {}
float GameController::GetHellSpeedRate() const { return 0; }
