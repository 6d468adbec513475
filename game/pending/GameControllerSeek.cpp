/*
 * Leaves playback time, scroll speed and note layout as they are.
 */
#include "game/play/GameController.h"

void GameController::SkipTime(float) {}
void GameController::SeekToTime(float) {}
void GameController::ChangeScrollSpeed(float, float) {}
void GameController::AddScrollSpeed(float, float) {}
void GameController::ChangeSpeed(float) {}
void GameController::resetSpeed() {}
// Zero even after ChangeSpeed or resetSpeed, so callers must not divide by it.
float GameController::GetSpeedRate() const { return 0; }
void GameController::RelayoutNotes() {}
