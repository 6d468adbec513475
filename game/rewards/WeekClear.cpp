/*
 * Settles what winning a song means for its week, and leaves the bonus and the newly opened songs
 * in DataTransaction. A won event song may move the event on to its next week. If the week is
 * clear, a regular run marks it complete and opens the weeks that follow, and then the coins are
 * paid unless this run has had them.
 */
#include "game/rewards/WeekClear.h"

#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/rewards/Grant.h"

static void OpenNextWeeks(LevelController& level) {
  SongList& opened = DataTransaction::Instance()->openedWeek;
  for (const int next : LevelController::GetNextWeeksCanUnlock(level.currentWeek)) {
    const SongList songs = level.GetWeekSong(next);
    // Weeks without songs or open already are left out, so openedWeek holds just the songs that
    // this call has opened.
    if (songs.empty() || level.IsWeekUnlocked(level.gameMode, next)) continue;
    level.UnlockWeek(next, level.gameMode);
    opened.insert(opened.end(), songs.begin(), songs.end());
  }
}

static bool IsEventWeekOver(const LevelController& level) {
  const SongPtr next = level.GetNextSong();
  return level.gameMode == GameMode::EventMode && level.IsPlayedForReal() &&
         (!next || next->week > level.currentWeek);
}

void RewardClearedWeek() {
  DataTransaction& result = *DataTransaction::Instance();
  LevelController& level = *LevelController::ins;
  // Cleared before the first return, so that a lost song doesn't show the bonus of an earlier one.
  result.weekCoinBonus = 0;
  result.openedWeek.clear();
  if (!result.IsWin()) return;
  if (IsEventWeekOver(level)) LevelController::SetCurrentWeekUnlock(level.currentWeek + 1);
  if (!level.IsClearWeek()) return;
  // A week on trial isn't marked complete and opens nothing, but it still goes on to the payment
  // below.
  if (!level.isTryWeek) {
    level.SetWeekCompleteStatus(level.gameMode, level.currentWeek, 1);
    OpenNextWeeks(level);
  }
  if (level.isWeekPaid) return;
  level.isWeekPaid = true;
  result.weekCoinBonus = level.GetCoinBonusWhenClearWeek();
  Grant{.coins = result.weekCoinBonus}.Give();
}
