/*
 * Nearly all of it is static, so screens can ask without holding an object. Values go straight to
 * the preferences or to SaveStore with nothing cached here, and the song queries work on the list
 * of the current mode. The component itself matters for `ins`, the running song's controller and
 * the openStore action.
 */
#pragma once
// Small facts about the player and songs that many screens ask for.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/storage/Json.h"
#include "game/catalogue/songs/Song.h"
#include "game/foundation/scene/SceneController.h"
#include "game/save/SaveStore.h"

class GameStatic : public Component {
 public:
  // Null until Wake has run; the static functions don't depend on it.
  static inline Ref<GameStatic> ins;
  Ref<SceneController> gameController;  // of the running song

  // ---- Unlocks ----
  static int getTotalNumberSongUnlock();
  static void setTotalNumberSongUnlock(int count);
  // Touches only the total; the list of last songs is kept apart from it.
  static void countTotalNumberSongUnlock();
  static std::vector<std::string> getListLastSongsUnlock();  // oldest first
  // Replaces the whole list with ids joined by commas, the form in which it is read back.
  static void setListLastSongsUnlock(const std::string& ids);
  // Adds one id at the end, at the cost of the oldest when the list is full.
  static void setLastSongsUnlock(const std::string& songId);
  static bool isRemoveAds() { return SaveStore::IsAdsRemoved(); }
  static void setRemoveAdsFlag(int value) { SaveStore::SetAdsRemoved(value); }

  // ---- Songs ----
  static int getHighScoreStar(const std::string& songId);
  static void SetRecentAddNewSongsFlag(int value);
  static void addSongExtra(const std::string& songId);
  // Replaces the whole list, also joined by commas, and leaves the flag for new songs alone;
  // addSongExtra raises it.
  static void setListSongsExtra(const std::string& ids);
  static std::vector<std::string> getListSongsExtra();
  static std::string getSingerName(const std::string& songId);
  static void setSingerName(const std::string& songId, const std::string& name);
  static std::string getSongName(const std::string& songId);
  static void setSongName(const std::string& songId, const std::string& name);
  static Json getSongInfo(const std::string& songId);
  static void setSongInfo(const std::string& songId, const std::string& json);
  static bool isSetupStatusListSong(int version);
  static void setupStatusListSong(int version);
  static bool isClickAdsID(int number);
  static void setClickAdsID(int number, int value);
  static bool HasSongAudioFile(const Song& song);  // one that the player has put there
  static bool hasSongData(const std::string& songId);
  static void openStore();

  // ---- In the current song list ----
  static SongPtr getNextSong(const std::string& songId);
  static SongPtr getPreviousSong(const std::string& songId);
  static SongList getListSongUnLocked(GameMode mode);
  static SongList getListSongLocked(GameMode mode);
  static std::vector<std::string> getListSongIDToUnlock(GameMode mode, const std::string& excludedId,
                                                        int count);
  static int getFirstSongLock(GameMode mode);

  // ---- Keys of the modes that store songs under their own ----
  static std::string MakeKeyForTwoVeskerMode(const std::string& key) {
    return SaveStore::MakeLegacyModeKey(GameMode::TwoVesker, key);
  }
  static std::string MakeKeyForTilesHopMode(const std::string& key) {
    return SaveStore::MakeLegacyModeKey(GameMode::TilesHopFreePlay, key);
  }
  static std::string MakeKeyForShottingGameMode(const std::string& key) {
    return SaveStore::MakeLegacyModeKey(GameMode::FreePlayShottingGame, key);
  }
  // The character is part of the key, so the same song has an entry for each: "c1" and "s7" give
  // the mode's prefix followed by "c1-s7".
  static std::string MakeKeyForCharacterTestMode(const std::string& key, const std::string& characterId) {
    return InfoOf(GameMode::CharacterTest).keyPrefix + characterId + "-" + key;
  }

  // The component that wakes last is the one `ins` refers to.
  void Wake() override { ins = this; }

  FIELDS(gameController)
  ACTIONS(openStore)
};
