/*
 * Builds and updates no song lists, whichever source is passed.
 */
#include "game/menus/LevelController.h"

void LevelController::PrepareListSong() {}
void LevelController::PrepareListSong(Ref<SongData>) {}
void LevelController::UpdateListSong() {}
// The list is empty even when a valid song is given, so callers must check its size before picking
// from it.
SongList LevelController::GetListSongRecommend(SongPtr) const { return {}; }
void LevelController::MakeListSongHtml5FromText(const std::string&) {}
void LevelController::UpdateSongDataAds(Ref<SongData>) {}
void LevelController::ChangeListSongWeek(const std::string&) {}
