/*
 * Reads and writes the player's choices and progress as single preferences, each under a key made
 * from a prefix, an event or a song. Times of downloads are stored as text and compared with a
 * limit in hours from GameConfig. EnumerateBackupData gathers name, avatar and weeks under the
 * same keys that the getters use, so a changed key must change in both and would lose what is
 * already stored.
 */
#include "game/save/PlayerStorage.h"

#include "engine/core/Numbers.h"
#include "engine/core/UniqueId.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/save/StoredDate.h"

namespace {

// With an empty event id this is just "current-week-unlock", the key of the progress outside
// events.
std::string WeekKey(const std::string& eventId) { return eventId + "current-week-unlock"; }
std::string NoteUpWeekKey(const std::string& eventId) { return "current-week-unlock_" + eventId + "note-up"; }
std::string SongAssetKey(const std::string& songId) { return "SongAssetKey_" + songId; }

bool IsExpired(const std::string& key, int hours) {
  // Compares with local time, so the setters must be given local time too; UTC would shift the age
  // by the time zone.
  const auto passed = HoursSince(Preferences::GetText(key), DateTime::Now());
  return !passed || *passed > hours;
}

}  // namespace

// ---- In use ----

std::string PlayerStorage::GetInUse(const std::string& prefix, const std::string& fallback) {
  // The boyfriend has the empty prefix and so the bare key "InUseCharacter"; an opponent is under
  // "OP-InUseCharacter".
  return Preferences::GetText(prefix + "InUseCharacter", fallback);
}
void PlayerStorage::SetInUse(const std::string& prefix, const std::string& id) {
  Preferences::SetText(prefix + "InUseCharacter", id);
}
std::string PlayerStorage::GetBoyfriendInUse() { return GetInUse("", DEFAULT_BF); }
// Choosing the default by hand counts as not custom, as only the ids are compared.
bool PlayerStorage::HasCustomBoyfriend() { return GetBoyfriendInUse() != DEFAULT_BF; }
std::string PlayerStorage::GetOpponentInUse() { return GetInUse("OP-", DEFAULT_OP); }
bool PlayerStorage::HasCustomOpponent() { return GetOpponentInUse() != DEFAULT_OP; }
std::string PlayerStorage::GetGirlfriendInUse() { return GetInUse("GF-", DEFAULT_GF); }
bool PlayerStorage::HasCustomGirlfriend() { return GetGirlfriendInUse() != DEFAULT_GF; }
void PlayerStorage::ClearCharactersInUse() {
  // Only the three characters go back to their defaults; skins under other prefixes stay in use.
  for (const char* prefix : {"", "OP-", "GF-"}) Preferences::Delete(std::string(prefix) + "InUseCharacter");
}

// ---- The week reached ----

int PlayerStorage::GetCurrentWeekUnlock(const std::string& eventId) {
  return Preferences::GetInt(WeekKey(eventId));
}
void PlayerStorage::SetCurrentWeekUnlock(int week, const std::string& eventId) {
  // Stores the week as given, even one below the week reached, so a caller that only wants to move
  // forward must compare first.
  Preferences::SetInt(WeekKey(eventId), week);
}
int PlayerStorage::GetCurrentNoteUpWeekUnlock(const std::string& eventId) {
  return Preferences::GetInt(NoteUpWeekKey(eventId));
}
void PlayerStorage::SetCurrentNoteUpWeekUnlock(int week, const std::string& eventId) {
  Preferences::SetInt(NoteUpWeekKey(eventId), week);
}

// ---- The player ----

std::string PlayerStorage::GetPlayerName() { return Preferences::GetText("PlayerNameKey", "Anonymous"); }
void PlayerStorage::SetPlayerName(const std::string& name) { Preferences::SetText("PlayerNameKey", name); }
// A player who types "Anonymous" counts as having no name, since the fallback is the same text.
bool PlayerStorage::HasPlayerName() { return GetPlayerName() != "Anonymous"; }
std::string PlayerStorage::GetAvatarId() { return Preferences::GetText("PlayerAvatarIdKey"); }
void PlayerStorage::SetAvatarId(const std::string& id) { Preferences::SetText("PlayerAvatarIdKey", id); }

bool PlayerStorage::HasBackupDataId() { return Preferences::Has("GetBackupDataIdKey"); }
std::string PlayerStorage::GetBackupDataId() {
  std::string id = Preferences::GetText("GetBackupDataIdKey");
  // Stores the new id before it is returned, so the next call finds the same one. HasBackupDataId
  // is true from then on.
  if (id.empty()) Preferences::SetText("GetBackupDataIdKey", id = NewUniqueId());
  return id;
}

// ---- Downloads ----

bool PlayerStorage::IsSongDataExpired() {
  return IsExpired("CachedSongDataKey", GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
}
void PlayerStorage::SetSongDataCachedTime(DateTime time) {
  Preferences::SetText("CachedSongDataKey", ToStoredDate(time));
}
bool PlayerStorage::IsSongDataAdsExpired() {
  return IsExpired("CachedSongDataAdsKey", GameConfig::NUM_HOUR_EXPIRE_SONGDATA_ADS);
}
void PlayerStorage::SetSongDataAdsCachedTime(DateTime time) {
  Preferences::SetText("CachedSongDataAdsKey", ToStoredDate(time));
}
bool PlayerStorage::IsSongAssetExpired(const std::string& songId) {
  const std::string stored = Preferences::GetText(SongAssetKey(songId));
  // Unlike the song data above, a song without a stored time is not expired, while one with an
  // unreadable time is.
  if (stored.empty()) return false;
  const auto hours = HoursSince(stored, DateTime::Now());
  if (!hours) return true;
  const int limit = GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA;
  DebugLog::Log("IsSongAssetExpired  " + songId + " : " + ToText(*hours) + " - " + std::to_string(limit));
  return *hours > limit;
}
void PlayerStorage::SetSongAssetTime(const std::string& songId, DateTime time) {
  Preferences::SetText(SongAssetKey(songId), ToStoredDate(time));
}
void PlayerStorage::DeleteSongAssetTime(const std::string& songId) {
  Preferences::Delete(SongAssetKey(songId));
}

std::vector<BackupData> PlayerStorage::EnumerateBackupData(const std::string& eventId) {
  // There are always four entries. One without a stored value comes with an empty key, which
  // WriteBack passes over. The type codes must fit the getters: the weeks are ints, the rest is
  // text.
  return {BackupData::FromStoredKey("PlayerAvatarIdKey", BackupData::String),
          BackupData::FromStoredKey(WeekKey(eventId), BackupData::Int32),
          BackupData::FromStoredKey(NoteUpWeekKey(eventId), BackupData::Int32),
          BackupData::FromStoredKey("PlayerNameKey", BackupData::String)};
}
