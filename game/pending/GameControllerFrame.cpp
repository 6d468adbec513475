/*
 * Does no work per frame: Frame does not reach SpawnDueNotes, and no notes are placed.
 */
#include "game/play/GameController.h"

void GameController::Frame() {}
void GameController::LateFrame() {}
void GameController::PrewarmPools() {}
void GameController::SpawnDueNotes() {}
// Gives null without asking TakeNoteObject, so callers must test the result before touching the
// note.
Ref<BoxBase> GameController::PlaceNote(NotePtr, float, float, float, bool, int, bool, bool,
                                       const std::string&, int) {
  return nullptr;
}
Ref<BoxBase> GameController::TakeNoteObject(float, int, const std::string&, bool) { return nullptr; }
