#include "game/play/GameController.h"

void GameController::Wake() {}
void GameController::Start() {}
void GameController::Destroy() {}
void GameController::initGame(SongPtr) {}
PlayRecordPtr GameController::CreatePlayRecord(const Song&) { return {}; }
void GameController::OnAudioOutputChanged() {}
void GameController::RollBackAfterAudioChange() {}
void GameController::OnAudioChangeConfirmed() {}
void GameController::OnNoteReachPerfectLine(BoxBase&) {}
void GameController::countBoxPass(bool) {}
void GameController::AllowActiveScene() {}
