/*
 * Answers questions about the player's chosen items, identity, week progress and cached data with
 * constants. The getters do not read what the setters were given, so a value does not survive a
 * set and get pair.
 */
#include "game/save/PlayerStorage.h"

std::string PlayerStorage::GetNoteInUse() { return {}; }
// This and the other HasCustom checks are constants; they do not look at the matching InUse
// getter.
bool PlayerStorage::HasCustomNote() { return false; }
std::string PlayerStorage::GetBoyfriendInUse() { return {}; }
bool PlayerStorage::HasCustomBoyfriend() { return false; }
std::string PlayerStorage::GetOpponentInUse() { return {}; }
bool PlayerStorage::HasCustomOpponent() { return false; }
std::string PlayerStorage::GetGirlfriendInUse() { return {}; }
bool PlayerStorage::HasCustomGirlfriend() { return false; }
std::string PlayerStorage::GetHealthBarInUse() { return {}; }
bool PlayerStorage::HasCustomHealthBar() { return false; }
std::string PlayerStorage::GetTouchEffectInUse() { return {}; }
bool PlayerStorage::HasCustomTouchEffect() { return false; }
std::string PlayerStorage::GetComboTextInUse() { return {}; }
bool PlayerStorage::HasCustomComboText() { return false; }
std::string PlayerStorage::GetCountDownInUse() { return {}; }
bool PlayerStorage::HasCustomCountDown() { return false; }
std::string PlayerStorage::GetComboTextEachTurnInUse() { return {}; }
bool PlayerStorage::HasCustomComboTextEachTurn() { return false; }
// Neither argument affects the result, and the second one is not returned as a default.
std::string PlayerStorage::GetInUse(const std::string&, const std::string&) { return {}; }
// The typed getters above do not call GetInUse, and nothing passed here reaches them.
void PlayerStorage::SetInUse(const std::string&, const std::string&) {}
void PlayerStorage::ClearCharactersInUse() {}
// 0 before and after SetCurrentWeekUnlock.
int PlayerStorage::GetCurrentWeekUnlock() { return 0; }
void PlayerStorage::SetCurrentWeekUnlock(int) {}
int PlayerStorage::GetCurrentNoteUpWeekUnlock() { return 0; }
void PlayerStorage::SetCurrentNoteUpWeekUnlock(int) {}
std::string PlayerStorage::GetPlayerName() { return {}; }
void PlayerStorage::SetPlayerName(const std::string&) {}
// Stays false after SetPlayerName, so it can't be used to confirm that a name was accepted.
bool PlayerStorage::HasPlayerName() { return false; }
std::string PlayerStorage::GetAvatarId() { return {}; }
void PlayerStorage::SetAvatarId(const std::string&) {}
std::string PlayerStorage::GetBackupDataId() { return {}; }
// False means still fresh: code that downloads again only on expiry is not prompted to, whatever
// time was set.
bool PlayerStorage::IsSongDataExpired() { return false; }
void PlayerStorage::SetSongDataCachedTime(DateTime) {}
bool PlayerStorage::IsSongDataAdsExpired() { return false; }
void PlayerStorage::SetSongDataAdsCachedTime(DateTime) {}
// Gives the same answer for every asset, including one just passed to DeleteSongAssetTime.
bool PlayerStorage::IsSongAssetExpired(const std::string&) { return false; }
void PlayerStorage::SetSongAssetTime(const std::string&, DateTime) {}
void PlayerStorage::DeleteSongAssetTime(const std::string&) {}
std::vector<BackupData> PlayerStorage::EnumerateBackupData() { return {}; }
