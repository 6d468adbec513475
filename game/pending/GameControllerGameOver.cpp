/*
 * Leaves the losing path without effect: the offer, revival and game over steps are separate calls
 * that do not trigger one another.
 */
#include "game/play/GameController.h"

void GameController::PreGameOver() {}
void GameController::ShowPreGameOverOffer() {}
void GameController::OnPreGameOverDone() {}
void GameController::StartLoseRoad() {}
// Ends at once and does not call FinishLose, so awaiting it does not complete that step.
Routine<> GameController::LoseAnimationRoutine() { co_return; }
void GameController::FinishLose() {}
void GameController::ShowGameOver() {}
void GameController::CheckAndShowRevivalPopup() {}
void GameController::Revival(bool) {}
void GameController::ContinueAfterRevival() {}
void GameController::ResumeGameAndGetReward() {}
void GameController::ContinueAfterReward() {}
void GameController::gameOver() {}
void GameController::LogSongFail() {}
