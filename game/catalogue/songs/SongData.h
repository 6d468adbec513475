#pragma once
// The song catalogue: every song, with its weeks, mods and events. One is built in; a newer one from the
// cloud takes its place while the game runs.

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/catalogue/songs/Song.h"
#include "game/save/RawCloudAdsBanner.h"

class EventDataMaster;

// One week as the screens show it, built from its songs.
struct WeekInfo {
  int week = 0;
  std::string weekId;
  std::string weekName;
  std::string modId;
  std::string modName;
  Ref<Sprite> iconMyPlayer;
  Ref<Sprite> iconOP;
  bool canExpand = true;
  bool isExpand = false;
  bool isMainWeek = false;
  bool isFreePlayOnly = false;  // no part of the story

  FIELDS(week, weekId, weekName, modId, modName, iconMyPlayer, iconOP, canExpand, isExpand, isMainWeek)
};

// Weeks before and after one on the map, and those that clearing it unlocks; by id.
struct WeekRelationship {
  std::string weekId;
  std::vector<std::string> nextWeeksId;
  std::vector<std::string> previousWeeksId;
  std::vector<std::string> nextWeeksIdCanUnlock;

  FIELDS(weekId, nextWeeksId, previousWeeksId, nextWeeksIdCanUnlock)
};

struct ModInfo {
  std::string modId;
  std::string modName;
  Ref<Sprite> icon;
  std::vector<std::string> tags;
  std::vector<std::string> listWeekId;

  FIELDS(modId, modName, icon, tags, listWeekId)
};

struct EventWeekSetting {
  int index = 0;
  std::string weekName;
  DifficultyMode hardMode = DifficultyMode::easy;

  FIELDS(index, weekName, hardMode)
};

NAMED_ENUM(EventRewardType, MyCharacter, GirlFriend, OpponentCharacter, ArrowTheme)

struct EventReward {
  int weekIndex = 0;  // the event week that grants it
  EventRewardType rewardType = EventRewardType::MyCharacter;
  std::string rewardId;
  std::string rewardName;
  Ref<Sprite> rewardIcon;
  int number = 1;

  // With all that its week grants.
  bool IsReceived(const std::string& eventId) const;
  void MarkReceived(const std::string& eventId) const;

  FIELDS(weekIndex, rewardType, rewardId, rewardName, rewardIcon, number)
};

struct EventData {
  std::string eventId;
  std::string eventName;
  std::vector<EventReward> listEventReward;
  std::vector<EventWeekSetting> listWeekSetting;

  std::vector<EventReward> GetRewards(int week) const;

  FIELDS(eventId, eventName, listEventReward, listWeekSetting)
};

// A character's icon, and the first song that shows it.
struct CharacterIconData {
  Ref<Sprite> icon;
  std::string id;
  std::string songName;
  std::string singer;
  std::string songId;
  std::string weekId;
  std::string modId;

  FIELDS(icon, id, songName, singer, songId, weekId, modId)
};

class SongData : public Asset {
 public:
  SongList listSong;
  EventData eventData;
  std::vector<std::string> listNewSongsID;
  std::vector<std::string> listHotSongsID;
  std::vector<WeekRelationship> weeksRelationships;
  std::vector<ModInfo> modInfos;
  std::string cloudSongDataUrl;
  std::string cloudSongDataBackupUrl;
  std::vector<RawCloudAdsBanner> localAdsBanners;
  std::vector<Ref<EventDataMaster>> eventDataMasters;

  // Where downloaded catalogues are kept.
  static std::string AbsoluteCachedSongDataAssetPath();
  static std::string AbsoluteCachedSongDataAdsAssetPath();
  // None, with the reason in the log, unless it has songs and each of them can be had.
  static Ref<SongData> LoadDownloaded(const std::string& file);
  std::string CloudSongDataUrl() const;
  std::string CloudSongDataBackupUrl() const;
  std::string CloudSongDataAdsUrl() const;  // asked of the catalogue of ad songs
  static bool IsExpired();
  static bool IsSongDataAdsExpired();

  SongList listSongOffline() const;  // those that play without a download
  void ClearExpiredSongAssets() const;
  void ClearAllSongAssets() const;

  const std::vector<CharacterIconData>& CharacterIconDatas();  // one for each icon, gathered on first use
  Ref<Sprite> GetCharacterIcon(const std::string& id);         // else the first one

  FIELDS(listSong, eventData, listNewSongsID, listHotSongsID, weeksRelationships, modInfos, cloudSongDataUrl,
         cloudSongDataBackupUrl, localAdsBanners, eventDataMasters)

 private:
  std::vector<CharacterIconData> characterIconDatas_;
};
