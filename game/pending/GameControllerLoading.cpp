/*
 * Finishes the loading coroutines at once and ignores the load callbacks.
 */
#include "game/play/GameController.h"

// Completion does not imply a loaded map: the body calls none of OnMapLoaded, OnLoadDone and
// OnDownloadSongFail.
Routine<> GameController::LoadGameRoutine(SongPtr) { co_return; }
void GameController::UnloadUnusedMapAssets() {}
void GameController::OnDownloadSongFail(SongPtr) {}
void GameController::OnMapLoaded(MapData&) {}
void GameController::OnLoadDone() {}
Routine<> GameController::PreloadVideosRoutine() { co_return; }
void GameController::ApplySwapCharacter(const Song&) {}
void GameController::PlayStartAnimations() {}
// Does not call OnStartAnimationsDone when it finishes, so the two remain separate steps.
Routine<> GameController::StartAnimationRoutine() { co_return; }
void GameController::OnStartAnimationsDone() {}
void GameController::ClearStoryAnimations() {}
