/*
 * Binds the lane keys when play starts and leaves the other lifecycle and audio-change hooks
 * without effect.
 */
#include "game/play/GameController.h"

void GameController::Wake() {}
// Lane binding happens here and not in Wake, which does nothing, so it has not been done by the
// time Wake returns.
void GameController::Start() { BindLaneKeys(); }
void GameController::Destroy() {}
void GameController::initGame(SongPtr) {}
// The record pointer is empty, so callers must test it before writing through it.
PlayRecordPtr GameController::CreatePlayRecord(const Song&) { return {}; }
void GameController::OnAudioOutputChanged() {}
void GameController::RollBackAfterAudioChange() {}
void GameController::OnAudioChangeConfirmed() {}
void GameController::AllowActiveScene() {}
