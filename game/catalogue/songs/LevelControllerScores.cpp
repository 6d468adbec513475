/*
 * Adds a song's result to the running story and week totals, stores the records and sends the best
 * of a song to the leaderboard. AddScore saves first and posts after, since PostBest reads the
 * stored record and not the score just made. Its keys begin with eventId, so each event id has
 * records of its own.
 */
#include <algorithm>

#include "game/catalogue/songs/LevelController.h"
#include "game/online/services/LeaderboardServiceClient.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

void LevelController::PostBest(const std::string& songId, const std::string& key,
                               std::function<void()> then) {
  constexpr GameMode kMode = GameMode::FreePlay;
  const int best = SaveStore::GetHighScore(kMode, key);
  // With nothing to send, then still runs, so a caller can chain on it.
  if (best < 1 || !PlayerStorage::HasPlayerName() || SaveStore::IsHighScorePosted(kMode, key, best))
    return then();
  // Key and best are copied, as the answer may come after this call has returned.
  const auto remember = [key, best, then] {
    SaveStore::SetHighScorePosted(kMode, key, best);
    then();
  };
  LeaderboardServiceClient::PostSongScore(PostSongScoreRequest(songId, kMode, float(best)), remember, then);
}

// The best of a song is the same in story and free play.
GameMode LevelController::SongScoreMode() const {
  return gameMode == GameMode::StoryMode         ? GameMode::FreePlay
         : gameMode == GameMode::StoryModeNoteUp ? GameMode::FreePlayNoteUp
                                                 : gameMode;
}

void LevelController::AddScore(int score, bool isPartialPlay) {
  const SongPtr song = GetCurrentSong();
  if (!song || !IsPlayedForReal()) return;
  currentScore += score;
  // A song of another week starts the week's total from zero.
  if (lastScoredWeek != song->week) weekScore = 0;
  lastScoredWeek = song->week;
  weekScore += score;
  // A part of a song counts in the totals but sets no record.
  if (isPartialPlay) return;
  SaveStore::TrySetHighScore(gameMode, eventId + "mode-story", currentScore);
  SaveStore::TrySetHighScore(gameMode, eventId + "week-" + song->weekId, weekScore);
  // A story song is filed under free play, where PostBest looks for it.
  SaveStore::TrySetHighScore(SongScoreMode(), eventId + song->id, score);
  const bool hasBoard = gameMode == GameMode::FreePlay || gameMode == GameMode::StoryMode;
  if (hasBoard && song->week > 0) PostBest(song->id, eventId + song->id, [] {});
}

int LevelController::GetHighScore(int score, const std::string& songKey) {
  // In the story songKey is not used: the score is held against the record of the whole run.
  return std::max(score,
                  SaveStore::GetHighScore(gameMode, eventId + (IsStoryMode() ? "mode-story" : songKey)));
}

// Weeks were once numbered in the stored keys; the numbers change with the catalogue.
void LevelController::ConvertHighScoreOldToNew() {
  if (SaveStore::IsHighScoreConverted()) return;
  for (const WeekInfo& info : weeksInfo)
    for (GameMode mode : {GameMode::StoryMode, GameMode::StoryModeNoteUp})
      SaveStore::TrySetHighScore(mode, "week-" + info.weekId,
                                 SaveStore::GetHighScore(mode, "week-" + std::to_string(info.week)));
  SaveStore::SetHighScoreConverted(1);
}
