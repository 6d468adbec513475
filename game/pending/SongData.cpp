/*
 * Song catalogue queries return empty paths, URLs, lists and icons, and the clearing and reward
 * calls change nothing.
 */
#include "game/content/SongData.h"

// Stays false after ReceiveReward, so it does not guard against granting the same reward twice.
bool EventReward::IsReceived(const std::string&) const { return false; }
std::vector<EventReward> EventData::GetRewards(int) const { return {}; }
void EventData::ReceiveWeekRewards(int) const {}
void EventData::ReceiveReward(const EventReward&) const {}
std::string SongData::AbsoluteCachedSongDataAssetPath() { return {}; }
std::string SongData::AbsoluteCachedSongDataAdsAssetPath() { return {}; }
std::string SongData::CloudSongDataUrl() const { return {}; }
std::string SongData::CloudSongDataBackupUrl() const { return {}; }
std::string SongData::CloudSongDataAdsUrl() const { return {}; }
// Both expiry checks say the data is fresh, without looking at the cached files.
bool SongData::IsExpired() { return false; }
bool SongData::IsSongDataAdsExpired() { return false; }
SongList SongData::listSongOffline() const { return {}; }
void SongData::ClearExpiredSongAssets() const {}
void SongData::ClearAllSongAssets() const {}
const std::vector<CharacterIconData>& SongData::CharacterIconDatas() {
  // Static because the function returns a reference, which must outlive the call.
  static std::vector<CharacterIconData> none;
  return none;
}
std::vector<Ref<Sprite>> SongData::CharacterIcons() { return {}; }
Ref<Sprite> SongData::GetCharacterIcon(const std::string&) { return nullptr; }
