/*
 * Answers for one song what depends on difficulty, mode or saved state: where its map pack lies,
 * what it costs or earns, and whether it is new or unlocked. The url, name and path lookups of
 * SongUrlCollection go through Find, so they agree on one difficulty even when it falls back to
 * normal. Song adds its id and, for the urls and the cache check, the current difficulty from
 * LevelController. Note-up and character-swap unlocks are kept in Preferences, under keys that end
 * with the song id.
 */
#include "game/catalogue/songs/Song.h"

#include <algorithm>

#include "engine/core/Class.h"
#include "engine/core/Numbers.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/basis/ByDifficulty.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SettingController.h"

REGISTER(Song);

// ---- Map packs ----

std::string SongUrl::GetBundleName(const std::string& songId, DifficultyMode difficulty) {
  return songId + GetDifficultySuffix(difficulty);
}
std::string SongUrl::GetLocalAssetPath(const std::string& songId, DifficultyMode difficulty) {
  return Files::Within(Files::Data() + "/bundles", GetBundleName(songId, difficulty)).value_or("");
}

const SongUrl* SongUrlCollection::Find(DifficultyMode difficulty) const {
  const auto find = [this](DifficultyMode mode) {
    return std::find_if(songUrls.begin(), songUrls.end(),
                        [mode](const auto& url) { return url.difficultMode == mode; });
  };
  auto found = find(difficulty);
  // A missing or invalid entry gives way to the normal one, which isn't tested again; null comes
  // back only when there is no normal entry either.
  if (found == songUrls.end() || !found->IsValid()) found = find(DifficultyMode::normal);
  return found == songUrls.end() ? nullptr : &*found;
}
std::string SongUrlCollection::GetAssetUrl(DifficultyMode difficulty) const {
  const SongUrl* url = Find(difficulty);
  return url ? url->assetUrl : "";
}
std::string SongUrlCollection::GetBackupAssetUrl(DifficultyMode difficulty) const {
  const SongUrl* url = Find(difficulty);
  return url ? url->backupAssetUrl : "";
}
std::string SongUrlCollection::GetLocalAssetPath(const std::string& songId, DifficultyMode difficulty) const {
  const SongUrl* url = Find(difficulty);
  // Uses the difficulty that was found, not the one asked for: if hard falls back to normal, it
  // shares normal's file instead of getting a second copy.
  return url ? SongUrl::GetLocalAssetPath(songId, url->difficultMode) : "";
}
std::string SongUrlCollection::GetBundleName(const std::string& songId, DifficultyMode difficulty) const {
  const SongUrl* url = Find(difficulty);
  return url ? SongUrl::GetBundleName(songId, url->difficultMode) : "";
}
void SongUrlCollection::DeleteCachedFiles(const std::string& songId) const {
  for (const SongUrl& url : songUrls)
    if (url.IsValid()) Files::Delete(SongUrl::GetLocalAssetPath(songId, url.difficultMode));
}
std::vector<std::string> SongUrlCollection::AllUrls() const {
  std::vector<std::string> all;
  // Main urls come before backup ones, and one used by several difficulties is listed once.
  for (auto field : {&SongUrl::assetUrl, &SongUrl::backupAssetUrl})
    for (const SongUrl& url : songUrls)
      if (!(url.*field).empty() && std::find(all.begin(), all.end(), url.*field) == all.end())
        all.push_back(url.*field);
  return all;
}

std::string Song::AssetUrl() const {
  return songUrlCollection.GetAssetUrl(LevelController::CurrentDifficulty());
}
std::string Song::BackupAssetUrl() const {
  return songUrlCollection.GetBackupAssetUrl(LevelController::CurrentDifficulty());
}
bool Song::NeedToDownloadAsset() const {
  return !isIncludeInBuild && (!AssetUrl().empty() || !BackupAssetUrl().empty());
}
bool Song::HasCachedAsset() const {
  return NeedToDownloadAsset() && Files::Exists(GetLocalAssetPath(LevelController::CurrentDifficulty()));
}
std::string Song::GetLocalAssetPath(DifficultyMode difficulty) const {
  return songUrlCollection.GetLocalAssetPath(id, difficulty);
}
std::string Song::GetBuiltInMapUrl(DifficultyMode difficulty) const {
  return "jar:file://!/assets/maps/" + songUrlCollection.GetBundleName(id, difficulty);
}
bool Song::IsAssetExpired() const { return PlayerStorage::IsSongAssetExpired(id); }
void Song::ClearCachedAsset() const {
  // Files and their stored time go together, so that no time is left behind for a pack that is
  // gone.
  songUrlCollection.DeleteCachedFiles(id);
  PlayerStorage::DeleteSongAssetTime(id);
}
std::string Song::GetIdWithDifficulty() const {
  return id + LevelController::GetDifficultyText(LevelController::CurrentDifficulty());
}

// ---- By difficulty ----

float Song::GetSpeedMultiple(DifficultyMode difficulty) const {
  return ByDifficulty(difficulty, speedMultipleEasy, speedMultiple, speedMultipleHard, speedMultipleHell);
}
// A value of -1 leaves the bonus to the default in GetCoinBonusWhenClearWeek.
int Song::GetCoinBonus(DifficultyMode difficulty) const {
  return ByDifficulty(difficulty, numCoinBonusEasy, numCoinBonusNormal, numCoinBonusHard, numCoinBonusHell);
}
int Song::GetCoinUnlockPrice() const {
  // -1 marks a song with no price of its own, which then costs the common one.
  return NumCoinUnlockRuntime == -1 ? GameConfig::NUM_COIN_UNLOCK_EACH_SONG : NumCoinUnlockRuntime;
}

// ---- Lists and unlocks ----

std::string Song::MusicPreviewAssetUrl() const {
  // Finds the ending anywhere in the url, so "a.mp3?v=2" passes as well.
  const auto isAudio = [](const std::string& url) {
    return url.find(".mp3") != url.npos || url.find(".wav") != url.npos || url.find(".ogg") != url.npos;
  };
  const bool mainFirst = SettingController::IsUseMainServer;
  const std::string& first = mainFirst ? musicPreviewAssetUrl : musicPreviewAssetBackupUrl;
  const std::string& second = mainFirst ? musicPreviewAssetBackupUrl : musicPreviewAssetUrl;
  // The other server's url steps in when the preferred one names no audio file; with neither the
  // text is empty.
  return isAudio(first) ? first : isAudio(second) ? second : "";
}
std::string Song::ModOrWeekId() const {
  if (!modId.empty()) return modId;
  // Without a mod id the part of the song id before the first underscore serves: "abc_2" gives
  // "abc", while "abc" falls to the week id.
  const size_t end = id.find('_');
  return end == id.npos ? weekId : id.substr(0, end);
}
DateTime Song::CreatedDate() const { return DateTime::Parse(createdDate).value_or(DateTime{}); }
bool Song::IsNew() const {
  // The bound is the date of the last among the newest songs, set by PrepareListSong; <= lets that
  // song itself count.
  return LevelController::ins && LevelController::ins->NewSongCreatedDate <= CreatedDate();
}
bool Song::IsGameModeAvailable(GameMode mode) const {
  return gameModesAvailable.empty() ||
         std::find(gameModesAvailable.begin(), gameModesAvailable.end(), mode) != gameModesAvailable.end();
}
bool Song::CanRiseIn(GameMode mode) const {
  // Where the mode draws its list from the note-up songs, those of free play only are left out;
  // other modes may still take them.
  const bool isLeftOut = isFreePlayOnly && InfoOf(mode).songs == SongSource::NoteUp;
  return hasNoteUpMode && !isLeftOut && IsGameModeAvailable(mode);
}

static std::string NoteUpKey(GameMode mode, const std::string& songId) {
  // Free play has the bare key and other modes put their name before it, so an unlock counts for
  // one mode only.
  return (mode == GameMode::FreePlay ? "" : NameOf(mode) + "-") + "unlock-note_up-" + songId;
}
bool Song::IsNoteUpUnlocked(GameMode mode) const {
  return GameConfig::IS_LOCK_NOTE_UP < 1 || Preferences::GetInt(NoteUpKey(mode, id)) > 0;
}
void Song::SetNoteUpUnlocked(GameMode mode) const { Preferences::SetInt(NoteUpKey(mode, id), 1); }
bool Song::IsSwapCharacterUnlocked() const {
  // These two are open without a saved unlock even while the lock is on.
  const bool isOneOfTheFirst = id == TutorialId || id == "firstduel";
  return GameConfig::IS_LOCK_SWAP_CHARACTER < 1 || isOneOfTheFirst ||
         Preferences::GetInt("IsUnlockChar2" + id) > 0;
}
void Song::SetSwapCharacterUnlocked() const { Preferences::SetInt("IsUnlockChar2" + id, 1); }

std::string Song::BuildLabel() const {
  return (isIncludeInBuild ? "☑" : "☐") + std::to_string(week) + " - " +
         (bundleFileSize > 0 ? ToText(bundleFileSize) + "MB - " : "") + songName + " - " + singer + " - " +
         weekId + " -  - " + modName + " - " + modId;
}
