/*
 * Looks after one song catalogue: checks a downloaded one before the game may use it, chooses the
 * addresses to fetch from, clears song files, and answers questions about event rewards and
 * character icons. LoadDownloaded is the gate for the main catalogue, and gives either a checked
 * SongData or null. The marks of received rewards live in Preferences, not in the catalogue, so
 * they outlast a change of catalogue. The icon list is gathered from the songs on first use and
 * kept after that.
 */
#include "game/catalogue/songs/SongData.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/graphics/Sprite.h"
#include "engine/storage/Bundle.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

REGISTER_FOR_PACKS(SongData);

// ---- Rewards of an event -----------------------------------------------------------------------------

static std::string ReceivedKey(const std::string& eventId, const EventReward& reward) {
  // Event "e1" with weekIndex 2 gives "e1_reward_2". The rewardId is not part of it, so rewards of
  // the same week share one mark. Another format would make rewards already received look new.
  return eventId + "_reward_" + std::to_string(reward.weekIndex);
}

bool EventReward::IsReceived(const std::string& eventId) const {
  return Preferences::GetInt(ReceivedKey(eventId, *this)) > 0;
}
void EventReward::MarkReceived(const std::string& eventId) const {
  Preferences::SetInt(ReceivedKey(eventId, *this), 1);
}
// Gives copies, or an empty list for a week without rewards. Marking a copy still counts, since
// the mark is stored by key.
std::vector<EventReward> EventData::GetRewards(int week) const {
  std::vector<EventReward> rewards;
  for (const EventReward& reward : listEventReward)
    if (reward.weekIndex == week) rewards.push_back(reward);
  return rewards;
}

// ---- Downloaded catalogues ---------------------------------------------------------------------------

std::string SongData::AbsoluteCachedSongDataAssetPath() {
  return Files::Data() + "/Cached/SongData/cachedSongData";
}
std::string SongData::AbsoluteCachedSongDataAdsAssetPath() {
  return Files::Data() + "/Cached/SongDataAds/cachedSongDataAds";
}

Ref<SongData> SongData::LoadDownloaded(const std::string& file) {
  Bundle* bundle = Files::Exists(file) ? Bundle::Open(file) : nullptr;
  if (!bundle) return nullptr;
  const auto& names = bundle->AssetNames();
  // The first name with ".asset" in it decides: if that one doesn't load as SongData, no other is
  // tried.
  const auto name = std::find_if(names.begin(), names.end(),
                                 [](const std::string& one) { return one.find(".asset") != one.npos; });
  SongData* data = name == names.end() ? nullptr : bundle->Load<SongData>(*name);
  // An empty entry in the list fails here too, so one such entry refuses the whole catalogue.
  const auto canBeHad = [](const SongPtr& song) {
    return song && (song->isIncludeInBuild || song->NeedToDownloadAsset());
  };
  // Reads the song without a null test, which holds only because canBeHad has passed for each
  // entry before this runs. Keep the checks below in that order.
  const auto isVisible = [](const SongPtr& song) {
    return SongLists::IsVisible(*song, GameConfig::GAME_VERSION_INT());
  };
  std::string problem;
  if (!data) {
    problem = "it is no song catalogue";
  } else if (!std::ranges::all_of(data->listSong, canBeHad)) {
    // An empty list passes all_of, and is refused by the any_of after it.
    problem = "some of its songs can't be had";
  } else if (!std::ranges::any_of(data->listSong, isVisible)) {
    problem = "it has no song for this version";
  }
  // The flag is true just for a refused catalogue. An accepted one is read and returned after this
  // line, so its objects have to outlive the bundle.
  bundle->Unload(!problem.empty());
  if (problem.empty()) {
    for (const SongPtr& song : data->listSong)
      if (song->isShow && !isVisible(song)) Log::Info("Not for this version: " + song->id);
    return data;
  }
  Log::Error(file + ": " + problem);
  return nullptr;
}

// An address in GameConfig goes before the one written in the catalogue.
std::string SongData::CloudSongDataUrl() const {
  return GameConfig::SONG_DATA_URL.empty() ? cloudSongDataUrl : GameConfig::SONG_DATA_URL;
}
std::string SongData::CloudSongDataBackupUrl() const {
  return GameConfig::SONG_DATA_BACKUP_URL.empty() ? cloudSongDataBackupUrl : GameConfig::SONG_DATA_BACKUP_URL;
}
std::string SongData::CloudSongDataAdsUrl() const {
  return GameConfig::SONG_DATA_ADS_URL.empty() ? cloudSongDataUrl : GameConfig::SONG_DATA_ADS_URL;
}
bool SongData::IsExpired() { return PlayerStorage::IsSongDataExpired(); }
bool SongData::IsSongDataAdsExpired() { return PlayerStorage::IsSongDataAdsExpired(); }

// ---- Downloaded songs --------------------------------------------------------------------------------

SongList SongData::listSongOffline() const {
  SongList songs;
  // Songs of the build are taken without asking AssetDeliveryDownload. The new list holds the same
  // song objects as the catalogue.
  for (const SongPtr& song : listSong)
    if (song->isIncludeInBuild || AssetDeliveryDownload::Instance()->IsDownloaded(*song))
      songs.push_back(song);
  return songs;
}
void SongData::ClearExpiredSongAssets() const {
  for (const SongPtr& song : listSong) {
    if (!song->IsAssetExpired()) continue;
    song->ClearCachedAsset();
    DebugLog::Log("ClearExpiredSongAssets: " + song->songName);
  }
}
void SongData::ClearAllSongAssets() const {
  for (const SongPtr& song : listSong) song->ClearCachedAsset();
}

// ---- Icons of the singers ----------------------------------------------------------------------------

const std::vector<CharacterIconData>& SongData::CharacterIconDatas() {
  // Later changes to listSong don't show once something has been gathered. While no song has an
  // icon, each call looks again.
  if (!characterIconDatas_.empty()) return characterIconDatas_;
  for (const SongPtr& song : listSong)
    for (const Ref<Sprite>& icon : {song->myCharacterIcon, song->opCharacterIcon}) {
      // Reads icon->name, so it may run only after the null test that comes first in the condition
      // below. Two songs with an icon of the same name give one entry, with the details of the
      // earlier song.
      const auto isKnown = [&](const CharacterIconData& data) { return data.id == icon->name; };
      if (!icon || std::any_of(characterIconDatas_.begin(), characterIconDatas_.end(), isKnown)) continue;
      characterIconDatas_.push_back(
          {icon, icon->name, song->songName, song->singer, song->id, song->weekId, song->modId});
    }
  return characterIconDatas_;
}
// An unknown id gives the first icon gathered; the result is null when there are no icons at all,
// so callers must allow for that.
Ref<Sprite> SongData::GetCharacterIcon(const std::string& id) {
  const std::vector<CharacterIconData>& icons = CharacterIconDatas();
  for (const CharacterIconData& data : icons)
    if (data.id == id) return data.icon;
  return icons.empty() ? nullptr : icons[0].icon;
}
