// From one song to the next, back, or once more.

#include "engine/core/Log.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"

// Steps through listSong by its index and hands back the song to play, or null. NextSong looks at
// the following song before it moves, so it can tell whether a week ends there; in story mode that
// end unlocks what follows and may move the index again, which is why the current song is fetched
// last. Steps and replays also clear numRevival. The static Change methods instead store an index
// in the shared instance and reload the scene.
SongPtr LevelController::NextSong() {
  const SongPtr next = GetNextSong();
  if (next) ++currentSongId;
  numRevival = 0;
  if (IsStoryMode()) {
    const bool isWeekOver = !next || (isTryWeek ? next->week > currentWeek : next->week != currentWeek);
    if (isWeekOver && isTryWeek) return nullptr;
    if (isWeekOver) CheckAndUnlockNextWeek(currentWeek);
  } else if (gameMode == GameMode::EventMode && (!next || next->week > currentWeek)) {
    SetCurrentWeekUnlock(++currentWeek);
    return nullptr;
  }
  if (next && next->week > GameConfig::MAX_WEEK_SHOW_IN_GAME) return nullptr;
  const SongPtr song = GetCurrentSong();
  if (song) currentWeek = song->week;
  return song;
}

SongPtr LevelController::GetNextSong() const {
  // An index of -1 wraps round to 0 here, so that the first song counts as next.
  const size_t next = size_t(currentSongId) + 1;
  return next < listSong.size() ? listSong[next] : nullptr;
}

SongPtr LevelController::PreviousSong() {
  numRevival = 0;
  if (currentSongId < 1) return nullptr;
  --currentSongId;
  return GetCurrentSong();
}

SongPtr LevelController::ReplaySong() {
  numRevival = 0;
  if (IsStoryMode()) {
    const int score = DataTransaction::Instance()->songScore;
    // Only the last song is taken off the story and week totals: with 1200 for it, 5000 becomes
    // 3800.
    currentScore -= score;
    weekScore -= score;
  } else {
    currentScore = 0;
    ClearWeek();
  }
  return GetCurrentSong();
}

bool LevelController::IsClearWeek() const {
  const SongPtr song = GetCurrentSong(), next = GetNextSong();
  return song && IsPlayedForReal() && IsStoryMode() && (!next || next->week != song->week);
}

// ---- Straight to a song, from within one -------------------------------------------------------------

void LevelController::ChangeLevel(int index) {
  ins->currentSongId = index;
  ins->keepSongIndex = true;
  if (GameStatic::ins && GameStatic::ins->gameController) GameStatic::ins->gameController->ReloadScene();
}
void LevelController::ChangeLevelId(const std::string& songId) {
  const int index = SongLists::IndexOf(ins->listSong, songId);
  if (index >= 0) return ChangeLevel(index);
  // An unknown id falls back to the first song, without a reload.
  ins->currentSongId = 0;
  Log::Error("Can not find level id " + songId);
}
void LevelController::ChangeWeek(int week) {
  const SongList songs = ins->GetWeekSong(week);
  ChangeLevelId(songs.empty() ? "" : songs[0]->id);
}
void LevelController::NextLevel() { ChangeLevel(ins->currentSongId + 1); }
