#include "game/settings/PlayerProgress.h"

#include <algorithm>
#include <set>

#include "engine/storage/Preferences.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/online/PlayCounts.h"
#include "game/rewards/RewardSystem.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

namespace {

// Whatever stored key begins like one of these is the player's: what they won, bought, opened or chose, and which
// gifts they have taken. All else is the device's.
constexpr const char* kStarts[] = {
    // songs and weeks
    "unlock_song_", "ads_song_", "favorite_song_", "SongOption-", "IsUnlockChar2", "last_songs_unlock",
    "total_number_song_unlock", "ModPin", "high_score_", "Rating_", "listPlayerPP_", "WeekUnlock-",
    "WeekComplete-", "last-level-", "GameCounter_",
    // singers, skins and other things
    "unlock_char_", "NOTE-Color-", "UnlockWeapon", "InUseWeapon", "current_gun_id", "num_", "gachaItem_",
    "remove_ads",
    // gifts and feats
    "show_gacha_", "login-", "last-time-login", "EventRewardReceived-", "NumberAdAccumulateReward",
    "NumberTimeReceiveAdAccumulateReward", "LastTimeLoginAdAccumulate", "NumTimeGetMoreCoinByAdsInDay",
    "lastTimeGetMoreCoin", "AchievementStorage_Collected_", "AchievementCounterKey_",
    "NoMissedSongsInWeekKey_", "ChallengeStorage_", "UnlockAllChallengeKey",
    // a device without it welcomes a new player
    "number_time_play_song"};

// These stand behind the mode, the event or the kind of thing that they are about.
constexpr const char* kMiddles[] = {"unlock-note_up-", "current-week-unlock", "UnlockCharacter",
                                    "InUseCharacter", "_reward_"};

bool IsPlayers(const std::string& key) {
  const auto begins = [&key](const char* start) { return key.starts_with(start); };
  const auto has = [&key](const char* middle) { return key.find(middle) != key.npos; };
  if (key.starts_with("CachedAsset")) return false;  // an address follows, which may have anything in it
  return std::ranges::any_of(kStarts, begins) || std::ranges::any_of(kMiddles, has);
}

std::set<std::string> KeysOfPlayer() {
  std::set<std::string> keys;
  const auto add = [&keys](const std::vector<BackupData>& all) {
    for (const BackupData& data : all)
      if (!data.IsEmpty()) keys.insert(data.key);
  };
  add(PlayerStorage::EnumerateBackupData(LevelController::ins->eventId));
  add(SaveStore::EnumerateBackupData());
  for (const std::string& key : Preferences::KeysFrom(""))
    if (IsPlayers(key)) keys.insert(key);
  return keys;
}

// Read as another kind, a value gives the fallback.
BackupData::TypeCode TypeOf(const std::string& key) {
  if (Preferences::GetInt(key, 0) == Preferences::GetInt(key, 1)) return BackupData::Int32;
  return Preferences::GetFloat(key, 0) == Preferences::GetFloat(key, 1) ? BackupData::Single
                                                                        : BackupData::String;
}

// These stand in files, and travel as texts.
constexpr struct {
  const char* key;
  ListPlayerPPData (*load)();
  void (*save)(const ListPlayerPPData&);
} kLists[] = {{"AllSongPP", &PlayerPPStore::LoadAllSongList, &PlayerPPStore::SaveAllSongList},
              {"NumTimePlaySong", &PlayCounts::GetNumTimePlaySongData, &PlayCounts::SetListTimePlaySongData}};

void BeginAnew() {
  BoostEffectState::Reset();
  AchievementNotificationController::Forget();
  RewardSystem::ins()->Forget();
  LevelController::ins->StartOver();
}

}  // namespace

BackupDataCollection GatherProgress(const std::string& backupDataId) {
  BackupDataCollection all(backupDataId);
  for (const std::string& key : KeysOfPlayer()) all.Add({BackupData::FromStoredKey(key, TypeOf(key))});
  for (const auto& list : kLists) all.Add({{ToJson(list.load()).Print(), list.key, BackupData::String}});
  return all;
}

void ForgetProgress() {
  Preferences::Save();  // first, or a player who is cut off here would keep all but these lists
  if (Preferences::AreSafe())
    for (const auto& list : kLists) list.save({});
  BeginAnew();
}

void TakeOverProgress() {
  for (const auto& list : kLists) {
    ListPlayerPPData restored;
    FromJson(Json::Parse(Preferences::GetText(list.key)), restored);
    Preferences::Delete(list.key);
    ListPlayerPPData songs = list.load();
    for (const PlayerPPData& song : restored.listPlayerPP) songs.Raise(song.songId, song.pp);
    list.save(songs);
  }
  for (const PlayerPPData& song : PlayerPPStore::LoadAllSongList().listPlayerPP)
    PlayerPPStore::UpdateTopList(song.songId, song.pp);
  BeginAnew();
}
