/*
 * Reports that no intro is available, yet counts preloading as done.
 */
#include "game/menus/title/GameIntroController.h"

REGISTER(GameIntroController);

bool GameIntroController::HasGameIntroAvailable() const { return false; }
void GameIntroController::PreloadGameIntro() {}
// True although PreloadGameIntro does nothing, so a loop that waits for preloading ends at its
// first check.
bool GameIntroController::IsPreloaded() const { return true; }
void GameIntroController::PlayGameIntro() {}
