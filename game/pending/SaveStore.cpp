/*
 * Gives static access to saved progress, settings and counters through paired get and set calls.
 * The getters return constants: zero, false, empty or default-constructed values. The setters
 * discard their arguments, so reading back after a write gives the same constant as before. The
 * one piece of state is the string behind currentGunId, which lasts as long as the process.
 */
#include "game/save/SaveStore.h"

// Returns a mutable reference, so an assignment through it changes the string that later callers
// see. SetCurrentGunId does not write to it.
std::string& SaveStore::currentGunId() {
  // Static so that the returned reference stays valid after the call; a plain local would leave it
  // dangling. It is created once, on the first call.
  static std::string none;
  return none;
}
// Neither the mode nor the id enters the result, here or in the legacy form.
std::string SaveStore::MakeModeKey(GameMode, const std::string&) { return {}; }
std::string SaveStore::MakeLegacyModeKey(GameMode, const std::string&) { return {}; }
int SaveStore::GetCoins() { return 0; }
void SaveStore::SetCoins(int) {}
// Adding and spending don't alter the balance: after AddCoins(50), GetCoins still returns 0.
// SpendCoins returns nothing, so a caller can't learn from it whether the coins were there.
void SaveStore::AddCoins(int) {}
void SaveStore::SpendCoins(int) {}
int SaveStore::GetMoreCoinByAdsToday() { return 0; }
void SaveStore::SetMoreCoinByAdsToday(int) {}
// Read as a DateTime but set as a string, so a caller must format the time before storing it.
DateTime SaveStore::GetLastTimeGetMoreCoin() { return {}; }
void SaveStore::SetLastTimeGetMoreCoin(const std::string&) {}
// False for each mode and song. This form does not go through IsSongUnlockedById, so a change to
// one does not carry over to the other.
bool SaveStore::IsSongUnlocked(GameMode, const Song&) { return false; }
bool SaveStore::IsSongUnlockedById(GameMode, const std::string&) { return false; }
// The flag setters take an int where the matching query returns a bool; passing 1 here does not
// make IsSongUnlocked true.
void SaveStore::SetSongUnlocked(GameMode, const std::string&, int) {}
int SaveStore::GetSongAdsWatched(GameMode, const std::string&) { return 0; }
void SaveStore::SetSongAdsWatched(GameMode, const std::string&, int) {}
bool SaveStore::IsSongFavorite(GameMode, const std::string&) { return false; }
void SaveStore::SetSongFavorite(GameMode, const std::string&, int) {}
bool SaveStore::GetSongOption(GameMode, const std::string&) { return false; }
void SaveStore::SetSongOption(GameMode, const std::string&, int) {}
int SaveStore::GetRating(const std::string&, DifficultyMode, GameMode) { return 0; }
// False whatever the rating, so callers take their path for a rating that was not accepted.
bool SaveStore::TrySetRating(const std::string&, DifficultyMode, int, GameMode) { return false; }
// Takes two ids and no GameMode, unlike the song unlock calls above.
bool SaveStore::IsCharacterTestSongUnlocked(const std::string&, const std::string&) { return false; }
void SaveStore::SetCharacterTestSongUnlocked(const std::string&, const std::string&, int) {}
int SaveStore::GetCharacterTestSongAdsWatched(const std::string&, const std::string&) { return 0; }
void SaveStore::SetCharacterTestSongAdsWatched(const std::string&, const std::string&, int) {}
int SaveStore::GetHighScore(GameMode, const std::string&) { return 0; }
// The score is not compared with GetHighScore: 900 against 0 still returns false.
bool SaveStore::TrySetHighScore(GameMode, const std::string&, int) { return false; }
// Takes the score as well as the song, yet answers false for any combination.
bool SaveStore::IsHighScorePosted(GameMode, const std::string&, int) { return false; }
void SaveStore::SetHighScorePosted(GameMode, const std::string&, int) {}
bool SaveStore::IsHighScoreConverted() { return false; }
void SaveStore::SetHighScoreConverted(int) {}
// Unlocked and complete are separate questions with separate setters; neither setter calls the
// other.
bool SaveStore::IsWeekUnlocked(GameMode, const std::string&) { return false; }
void SaveStore::SetWeekUnlocked(GameMode, const std::string&, int) {}
bool SaveStore::IsWeekComplete(GameMode, const std::string&) { return false; }
void SaveStore::SetWeekComplete(GameMode, const std::string&, int) {}
std::string SaveStore::GetLastLevel(GameMode) { return {}; }
void SaveStore::SetLastLevel(GameMode, const std::string&) {}
bool SaveStore::IsEventRewardReceived(const std::string&, const std::string&) { return false; }
void SaveStore::SetEventRewardReceived(const std::string&, const std::string&, int) {}
// Status is asked per mode and id, while GetModPinnedIndex below is asked per mode alone.
int SaveStore::GetModPinStatus(GameMode, const std::string&) { return 0; }
void SaveStore::SetModPinStatus(GameMode, const std::string&, int) {}
int SaveStore::GetModPinnedIndex(GameMode) { return 0; }
void SaveStore::SetModPinnedIndex(GameMode, int) {}
std::string SaveStore::MakeCharacterUnlockKey(const std::string&, const std::string&) { return {}; }
// Does not call MakeCharacterUnlockKey, so changing the key builder has no effect here.
bool SaveStore::IsCharacterUnlocked(const std::string&, const std::string&) { return false; }
void SaveStore::SetCharacterUnlocked(const std::string&, const std::string&, int) {}
bool SaveStore::IsCharacterUnlockFlagSet(const std::string&) { return false; }
void SaveStore::SetCharacterUnlockFlag(const std::string&, int) {}
int SaveStore::GetNoteColorSlot(const std::string&) { return 0; }
void SaveStore::SetNoteColorSlot(const std::string&, int) {}
// A default-constructed Color comes back for any slot, not the one last given to SetNoteColor.
Color SaveStore::GetNoteColor(const std::string&, int) { return {}; }
void SaveStore::SetNoteColor(const std::string&, Color, int) {}
std::vector<std::string> SaveStore::GetNoteColorKeys(const std::string&) { return {}; }
int SaveStore::GetBoostItemCount(BoostItemType) { return 0; }
void SaveStore::SetBoostItemCount(BoostItemType, int) {}
bool SaveStore::IsGachaShown(const std::string&) { return false; }
void SaveStore::SetGachaShown(const std::string&, int) {}
int SaveStore::GetGachaItemCount(const std::string&) { return 0; }
// Adds nothing to the count, so GetGachaItemCount remains 0 however often it is called.
void SaveStore::AddGachaItem(const std::string&, int) {}
int SaveStore::GetLoginDay(const std::string&) { return 0; }
void SaveStore::SetLoginDay(const std::string&, int) {}
// The day doesn't matter: each one reads as unclaimed, even after SetLoginBonusRewardClaimed.
bool SaveStore::IsLoginBonusRewardClaimed(const std::string&, int) { return false; }
void SaveStore::SetLoginBonusRewardClaimed(const std::string&, int, int) {}
DateTime SaveStore::GetLastLoginTime() { return {}; }
void SaveStore::SetLastLoginTime(const std::string&) {}
int SaveStore::GetPlayGameCount() { return 0; }
// Does not advance GetPlayGameCount, so a condition such as every third game sees 0 each time.
void SaveStore::IncrementPlayGameCount() {}
int SaveStore::GetPlaySongCount() { return 0; }
void SaveStore::IncrementPlaySongCount() {}
// The accumulated and received counts have their own setters; nothing here keeps received at or
// below accumulated.
int SaveStore::GetAdAccumulateRewardCount() { return 0; }
void SaveStore::SetAdAccumulateRewardCount(int) {}
int SaveStore::GetAdAccumulateRewardReceivedCount() { return 0; }
void SaveStore::SetAdAccumulateRewardReceivedCount(int) {}
DateTime SaveStore::GetLastAdAccumulateLoginTime() { return {}; }
void SaveStore::SetLastAdAccumulateLoginTime(const std::string&) {}
// Unlike GetLastLoginTime this hands back text, so the caller has to parse it and cope with an
// empty string.
std::string SaveStore::GetLastTimeOutGame() { return {}; }
void SaveStore::SetLastTimeOutGame(const std::string&) {}
std::string SaveStore::GetLastTimeShowRateGame() { return {}; }
void SaveStore::SetLastTimeShowRateGame(const std::string&) {}
// The PP lists and caches are exchanged as strings; any conversion to records lies with the
// caller.
std::string SaveStore::GetPlayerPPList() { return {}; }
void SaveStore::SetPlayerPPList(const std::string&) {}
std::string SaveStore::GetTotalPPCache() { return {}; }
void SaveStore::SetTotalPPCache(const std::string&) {}
std::string SaveStore::GetSongPPCache(const std::string&, const std::string&) { return {}; }
void SaveStore::SetSongPPCache(const std::string&, const std::string&) {}
int SaveStore::GetMaxPPOfSongCloud() { return 0; }
void SaveStore::SetMaxPPOfSongCloud(int) {}
int SaveStore::GetTotalPPAllTimeCloud() { return 0; }
void SaveStore::SetTotalPPAllTimeCloud(int) {}
std::string SaveStore::GetFavoriteSongCloud() { return {}; }
void SaveStore::SetFavoriteSongCloud(const std::string&) {}
bool SaveStore::IsStatisticsFromPPInfo() { return false; }
void SaveStore::SetStatisticsFromPPInfo(int) {}
std::string SaveStore::GetSongDataUrlDownloaded() { return {}; }
void SaveStore::SetSongDataUrlDownloaded(const std::string&) {}
std::string SaveStore::GetSongDataAdsUrlDownloaded() { return {}; }
void SaveStore::SetSongDataAdsUrlDownloaded(const std::string&) {}
// Repeat is an int with possibly several values, while random below reads as a plain bool.
int SaveStore::GetPlayRepeatMusicType() { return 0; }
void SaveStore::SetPlayRepeatMusicType(int) {}
bool SaveStore::IsPlayRandomMusic() { return false; }
void SaveStore::SetPlayRandomMusic(int) {}
bool SaveStore::IsLatencyDialogShown() { return false; }
void SaveStore::SetLatencyDialogShown(int) {}
std::string SaveStore::GetCountryCode() { return {}; }
void SaveStore::SetCountryCode(const std::string&) {}
void SaveStore::SetCurrentGunId(const std::string&) {}
// A default-constructed Duration, whatever text SetDebugTimeOffset received.
Duration SaveStore::GetDebugTimeOffset() { return {}; }
void SaveStore::SetDebugTimeOffset(const std::string&) {}
// False on each call, so a caller takes its path for a changed engine version every time.
bool SaveStore::CheckEngineVersionUnchanged() { return false; }
std::vector<std::string> SaveStore::GetRecordedList(const std::string&) { return {}; }
void SaveStore::SetRecordedList(const std::string&, const std::vector<std::string>&) {}
std::vector<BackupData> SaveStore::EnumerateBackupData() { return {}; }
