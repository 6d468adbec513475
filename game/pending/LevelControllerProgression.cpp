/*
 * Gives an empty SongPtr for the next, previous and replayed song, and level or week changes do
 * not move a position.
 */
#include "game/menus/LevelController.h"

SongPtr LevelController::NextSong() { return {}; }
// The pointer must be tested before use, since no song is offered even after ChangeLevel.
SongPtr LevelController::GetNextSong() const { return {}; }
SongPtr LevelController::PreviousSong() { return {}; }
SongPtr LevelController::ReplaySong() { return {}; }
bool LevelController::IsClearWeek() const { return false; }
void LevelController::ChangeLevel(int) {}
void LevelController::ChangeLevelId(const std::string&) {}
void LevelController::ChangeWeek(int) {}
void LevelController::NextLevel() {}
