/*
 * Leaves the current level and mode alone, whichever way a game is started, continued or left.
 */
#include "game/menus/LevelController.h"

void LevelController::Wake() {}
void LevelController::OnRemoteConfigLoaded() {}
void LevelController::StartGame(GameMode, std::string, bool) {}
void LevelController::ContinueGame(GameMode, std::string, bool) {}
// Overloaded on int and string, so an unquoted 3 comes here and a quoted "3" goes to the next one.
void LevelController::GoToLevel(int) {}
void LevelController::GoToLevel(const std::string&) {}
void LevelController::EnterEventMode() {}
void LevelController::QuitEventMode() {}
// The callback is not run, so the caller learns neither success nor failure.
void LevelController::LoadMapData(bool, std::function<void(bool)>) {}
void LevelController::ClearAllCachedSongAssets() {}
