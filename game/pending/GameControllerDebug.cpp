/*
 * Accepts the debug shortcuts for game over, time skips, mode switches and character changes
 * without altering the running game. The arguments are ignored, so a negative or oversized skip
 * does nothing either.
 */
#include "game/play/GameController.h"

void GameController::DebugGameOver() {}
void GameController::DebugSkipTime(float) {}
void GameController::DebugSkipTimeStatic(float) {}
void GameController::DebugSkipToNextEvent() {}
void GameController::DebugNextGame(int) {}
void GameController::DebugFreePlayGame() {}
void GameController::DebugNoteUpGame() {}
void GameController::DebugShootingGame() {}
void GameController::DebugLandscapeGame() {}
void GameController::DebugTwoVeskerGame() {}
void GameController::DebugSwapCharacter() {}
void GameController::DebugChangeCharacter() {}
