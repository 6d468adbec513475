/*
 * Leaves health unchanged on hits, misses and wrong presses.
 */
#include "game/play/GameController.h"

void GameController::HandleTouchSuccessNote(BoxBase&) {}
void GameController::HandleEndTouchSuccessNote(BoxBase&) {}
void GameController::HandleMissNote(BoxBase&) {}
void GameController::MissNote(int, int, const std::string&) {}
void GameController::MissPressButton(int, bool) {}
// Does not pass the damage on to DecreaseHP, and neither method calls OnUpdateHealthBar.
void GameController::ApplyMissDamage(int, int, const std::string&) {}
void GameController::DecreaseHP(float, int) {}
// False whatever the mode or health, so callers skip what they reserve for the true case.
bool GameController::IsUnDying() const { return false; }
void GameController::ResetHpReduceWhenMissNote(DifficultyMode) {}
void GameController::ResetHPReduceWhenPressWrongNote(DifficultyMode) {}
void GameController::OnUpdateHealthBar() {}
