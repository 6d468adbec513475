/*
 * Answers week questions with no weeks known: counts and indexes are 0, ids are empty and lists
 * have no entries. Unlocking or completing a week stores nothing, so later queries are unaffected.
 */
#include "game/menus/LevelController.h"

void LevelController::BuildWeekRelationships() {}
std::vector<WeekInfo> LevelController::GetWeekInfos() const { return {}; }
int LevelController::GetMaxWeekLocal() const { return 0; }
int LevelController::GetMaxWeek() const { return 0; }
int LevelController::GetWeekBannerIndex() const { return 0; }
std::vector<std::string> LevelController::GetListWeekName() const { return {}; }
// Three overloads choose by week number, by number and mode, or by string. They are independent
// here, so a change to one does not reach the others.
SongList LevelController::GetWeekSong(int) const { return {}; }
SongList LevelController::GetWeekSong(int, GameMode) const { return {}; }
SongList LevelController::GetWeekSong(const std::string&) const { return {}; }
std::string LevelController::GetWeekIdByWeek(int) const { return {}; }
// Zero comes back for any id, so it does not signal an unknown one. GetWeekIdByWeek(0) gives an
// empty string, so the two do not round-trip.
int LevelController::GetWeekByWeekId(const std::string&) const { return 0; }
bool LevelController::IsWeekDownloaded(const std::string&) const { return false; }
// Still false after UnlockWeek or UnlockFirstWeek, so the first week gets no special treatment in
// this check.
bool LevelController::IsWeekUnlocked(GameMode, int) const { return false; }
int LevelController::GetMaxWeekUnlocked(GameMode) const { return 0; }
void LevelController::UnlockWeek(int, GameMode) {}
void LevelController::SetWeekUnlockStatus(GameMode, int, int) {}
void LevelController::UnlockFirstWeek() {}
void LevelController::UnlockToWeek(int) {}
void LevelController::SetCurrentWeekUnlock(int) {}
// Does not return what SetCurrentWeekUnlock was given: after setting 3, this still gives 0.
int LevelController::GetCurrentWeekUnlock() { return 0; }
bool LevelController::IsWeekCompleted(GameMode, int) const { return false; }
void LevelController::SetWeekCompleteStatus(GameMode, int, int) {}
std::vector<int> LevelController::GetNextWeeks(int) { return {}; }
// Returns 0 where GetNextWeeks returns an empty list, so the single form cannot express that no
// week follows. Use the list form to tell the cases apart.
int LevelController::GetNextWeek(int) { return 0; }
std::vector<int> LevelController::GetNextWeeksCanUnlock(int) { return {}; }
int LevelController::GetNextWeekCanUnlock(int) { return 0; }
std::vector<std::string> LevelController::GetNextWeeksId(int) { return {}; }
std::string LevelController::GetNextWeekId(int) { return {}; }
std::vector<std::string> LevelController::GetNextWeeksIdCanUnlock(int) { return {}; }
// An empty id matches the empty list from GetNextWeeksIdCanUnlock, so callers should test for it
// before looking up a week.
std::string LevelController::GetNextWeekIdCanUnlock(int) { return {}; }
// Does not consult GetNextWeeksCanUnlock or call UnlockWeek, so no week's status changes.
void LevelController::CheckAndUnlockNextWeek(int) {}
int LevelController::GetCoinBonusWhenClearWeek() const { return 0; }
// Does not use GetCoinBonusWhenClearWeek or SetWeekCompleteStatus, so clearing grants no coins and
// marks nothing complete.
void LevelController::ClearWeek() {}
