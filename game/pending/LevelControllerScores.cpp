/*
 * Keeps no scores, so GetHighScore stays 0 after AddScore.
 */
#include "game/menus/LevelController.h"

void LevelController::AddScore(int, bool) {}
int LevelController::GetHighScore(int, const std::string&) { return 0; }
void LevelController::ConvertHighScoreOldToNew() {}
