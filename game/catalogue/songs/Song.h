#pragma once
// One song of the catalogue: how it is called, unlocked, played and downloaded. Lists share their songs, so
// that a price or week number changed in one shows in all.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "game/basis/GameMode.h"

class Sprite;

NAMED_ENUM(SongUnlockType, ALL, BY_ADS, BY_COIN, BY_EVENT)
NAMED_ENUM(SongType, NORMAL, ADS)
// Vesk: the main game; the others are loop toys, on a web page, or with card battles.
NAMED_ENUM(GameType, Vesk, Tunklet, Tunklet_HTML, Tunklet_BATTLE)

// Where the map pack of one difficulty is.
struct SongUrl {
  DifficultyMode difficultMode = DifficultyMode::easy;
  std::string assetUrl;
  std::string backupAssetUrl;

  bool IsValid() const { return !assetUrl.empty() || !backupAssetUrl.empty(); }
  static std::string GetBundleName(const std::string& songId, DifficultyMode difficulty);
  static std::string GetLocalAssetPath(const std::string& songId, DifficultyMode difficulty);

  FIELDS(difficultMode, assetUrl, backupAssetUrl)
};

// A difficulty without addresses of its own uses those of normal.
struct SongUrlCollection {
  std::vector<SongUrl> songUrls{
      {DifficultyMode::easy}, {DifficultyMode::normal}, {DifficultyMode::hard}, {DifficultyMode::hell}};

  std::string GetAssetUrl(DifficultyMode difficulty) const;
  std::string GetBackupAssetUrl(DifficultyMode difficulty) const;
  std::string GetLocalAssetPath(const std::string& songId, DifficultyMode difficulty) const;
  std::string GetBundleName(const std::string& songId, DifficultyMode difficulty) const;
  void DeleteCachedFiles(const std::string& songId) const;
  std::vector<std::string> AllUrls() const;  // main ones first, each once

  FIELDS(songUrls)

 private:
  const SongUrl* Find(DifficultyMode difficulty) const;
};

class Song : public DataObject {
 public:
  static constexpr const char* TutorialId = "tutorial";

  std::string name;  // in lists of the catalogue: see BuildLabel
  std::string modId;
  std::string modName;
  std::string songName;
  std::string singer;
  std::string id;      // every stored value of the song goes by it
  std::string fileId;  // base name of its files, when it differs from `id`
  float speedMultipleEasy = 1;
  float speedMultiple = 1;
  float speedMultipleHard = 1;
  float speedMultipleHell = 1;
  bool hasVocal = true;  // its music is in two files: instruments and voices
  int week = 1;          // numbered anew with every catalogue
  std::string weekId;
  Ref<Sprite> myCharacterIcon;
  Ref<Sprite> opCharacterIcon;
  Ref<Sprite> modIcon;
  bool isDataSwap = false;         // the chart has player and opponent the other way round
  bool isSelectBackground = true;  // offered as music for other songs
  bool isIncludeInBuild = true;    // its map pack ships with the game
  bool isFastFollow = false;
  bool isInstallTime = false;
  bool isMappingNote = false;
  bool hasNoteUpMode = true;
  bool isFreePlayOnly = false;
  float startTime = 0;  // seconds of the music
  float endTime = 0;    // 0: its end
  bool isConvertData = false;
  int numCoinBonusEasy = -1;  // -1: the usual one
  int numCoinBonusNormal = -1;
  int numCoinBonusHard = -1;
  int numCoinBonusHell = -1;
  SongUnlockType unlockType = SongUnlockType::BY_ADS;
  int numCoinUnlock = -1;
  int NumCoinUnlockRuntime = 0;  // the price in force; -1 that of all songs
  SongType songType = SongType::NORMAL;
  std::string songAdsUrl;  // what a song that advertises opens
  bool unlock = false;
  bool IsOnline = false;  // `costAds` counts, in place of the same for all songs
  bool hasSongData = true;
  int costAds = 0;
  std::string songNameUnicode;
  std::string singerUnicode;
  std::string bfIconAssetUrl;
  std::string opIconAssetUrl;
  std::string musicPreviewAssetUrl;
  std::string musicPreviewAssetBackupUrl;
  std::string backgroundAssetUrl;
  SongUrlCollection songUrlCollection;
  std::string StartAnimationPrefabId;
  float bundleFileSize = 0;  // in megabytes
  std::string createdDate;
  int specialMaxPPBonus = 0;
  int maxPP = 0;  // 0: computed from the chart
  int bpm = 0;
  std::vector<GameMode> gameModesAvailable;  // none: all
  GameType gameType = GameType::Tunklet;
  int minEngineVersion = 0;
  int maxEngineVersion = 99999;
  bool isShow = true;

  // ---- By difficulty ----
  float GetSpeedMultiple(DifficultyMode difficulty) const;
  int GetCoinBonus(DifficultyMode difficulty) const;
  int GetCoinUnlockPrice() const;

  // ---- Map pack, of the current difficulty where none is given ----
  std::string AssetUrl() const;
  std::string BackupAssetUrl() const;
  bool NeedToDownloadAsset() const;
  bool NeedToAddDownloadLink() const { return !isIncludeInBuild && AssetUrl().empty(); }
  bool HasCachedAsset() const;
  std::string GetLocalAssetPath(DifficultyMode difficulty) const;
  std::string GetBuiltInMapUrl(DifficultyMode difficulty) const;
  bool IsAssetExpired() const;
  void ClearCachedAsset() const;
  std::string GetIdWithDifficulty() const;

  // ---- Music files, without their ending ----
  const std::string& GetFileIdOrId() const { return fileId.empty() ? id : fileId; }
  std::string GetInstFileName() const { return hasVocal ? GetFileIdOrId() + "_Inst" : GetFileIdOrId(); }
  std::string GetVoicesFileName() const { return hasVocal ? GetFileIdOrId() + "_Voices" : GetFileIdOrId(); }
  std::string MusicPreviewAssetUrl() const;  // "" when it has none

  // ---- Lists and unlocks ----
  std::string ModOrWeekId() const;
  DateTime CreatedDate() const;
  bool IsNew() const;
  bool IsFree() const { return unlock || (IsOnline && costAds == 0); }  // nobody has to open it
  bool IsGameModeAvailable(GameMode mode) const;
  bool CanRiseIn(GameMode mode) const;  // is it in the list of that mode, with rising notes?
  bool IsNoteUpUnlocked(GameMode mode) const;
  void SetNoteUpUnlocked(GameMode mode) const;
  bool IsSwapCharacterUnlocked() const;
  void SetSwapCharacterUnlocked() const;
  std::string BuildLabel() const;

  FIELDS(name, modId, modName, songName, singer, id, fileId, speedMultipleEasy, speedMultiple,
         speedMultipleHard, speedMultipleHell, hasVocal, week, weekId, myCharacterIcon, opCharacterIcon,
         modIcon, isDataSwap, isSelectBackground, isIncludeInBuild, isFastFollow, isInstallTime,
         isMappingNote, hasNoteUpMode, isFreePlayOnly, startTime, endTime, isConvertData, numCoinBonusEasy,
         numCoinBonusNormal, numCoinBonusHard, numCoinBonusHell, unlockType, numCoinUnlock, songType,
         songAdsUrl, unlock, IsOnline, hasSongData, costAds, songNameUnicode, singerUnicode, bfIconAssetUrl,
         opIconAssetUrl, musicPreviewAssetUrl, musicPreviewAssetBackupUrl, backgroundAssetUrl,
         songUrlCollection, StartAnimationPrefabId, bundleFileSize, createdDate, specialMaxPPBonus, maxPP,
         bpm, gameModesAvailable, gameType, minEngineVersion, maxEngineVersion, isShow)
};

// None stands for "no song".
using SongPtr = std::shared_ptr<Song>;
using SongList = std::vector<SongPtr>;
