// What is stored of songs, where the songs themselves have to be known.

#include <set>

#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/SaveStore.h"

// Types ALL and BY_ADS need no stored unlock once NUMBER_ADS_TO_UNLOCK_SONG is zero or less; every
// other case rests on what is stored for this mode and song.
bool SaveStore::IsSongUnlocked(GameMode mode, const Song& song) {
  const bool byAds = song.unlockType == SongUnlockType::ALL || song.unlockType == SongUnlockType::BY_ADS;
  return (byAds && GameConfig::NUMBER_ADS_TO_UNLOCK_SONG <= 0) || IsSongUnlockStored(mode, song.id);
}

std::vector<BackupData> SaveStore::EnumerateBackupData() {
  const LevelController* levels = LevelController::ins.Get();
  // Without a controller the event id and the song list are empty, so that only each mode's story
  // key and the coins are listed.
  const std::string eventId = levels ? levels->eventId : "";
  const SongList songs = levels ? levels->listAllSongs : SongList{};  // whatever mode is open
  // Songs can share a week; the set keeps its keys from being listed once per song.
  std::set<std::string> weeks;
  for (const SongPtr& song : songs) weeks.insert(song->weekId);

  std::vector<BackupData> all;
  const auto add = [&all](const std::vector<std::string>& keys) {
    for (const std::string& key : keys) all.push_back(BackupData::FromStoredKey(key, BackupData::Int32));
  };
  for (const auto& [name, value] : NamesOf(GameMode{}).All()) {
    const GameMode mode = GameMode(value);
    add({MakeModeKey(mode, eventId + "mode-story")});
    for (const SongPtr& song : songs) add(KeysOfSong(mode, eventId, song->id));
    for (const std::string& week : weeks) add(KeysOfWeek(mode, eventId, week));
  }
  add({"PlayerCoin"});
  return all;
}
