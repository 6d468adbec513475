#pragma once
// The player's progress, as stored in the preferences: coins, unlocks, high scores, counters, small switches.
// Each call reads or writes one value; nothing is cached, so that a restored backup counts at once.

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Math.h"
#include "game/basis/BoostItemType.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameMode.h"
#include "game/save/BackupData.h"

class Song;

class SaveStore {
 public:
  // ---- Only for this run ----
  static inline bool isFirstHomeLoad = true;
  static inline bool isFirstTutorialPlay = false;  // on the way through the tutorial song of a first start
  static inline bool isReplayScreenShown = false;
  static inline bool isLoginBonusShown = false;
  static inline bool& isDebugMode = DebugLog::isOn;

  // Older versions stored scores and unlocks under these; the larger value counts.
  static std::string MakeModeKey(GameMode mode, const std::string& key);
  static std::string MakeLegacyModeKey(GameMode mode, const std::string& songId);

  // ---- Coins ----
  static int GetCoins();
  static void SetCoins(int amount);
  static void AddCoins(int amount);
  static void SpendCoins(int amount);  // ask GetCoins first
  static int GetMoreCoinByAdsToday();
  static void SetMoreCoinByAdsToday(int count);
  static DateTime GetLastTimeGetMoreCoin();  // dates without a time; the first of year 1 when there is none
  static void SetLastTimeGetMoreCoin(DateTime date);

  // ---- Songs ----
  static bool IsSongUnlocked(GameMode mode, const Song& song);
  static bool IsSongUnlockedById(GameMode mode, const std::string& songId);
  static void SetSongUnlocked(GameMode mode, const std::string& songId, int value);
  static int GetSongAdsWatched(GameMode mode, const std::string& songId);
  static void SetSongAdsWatched(GameMode mode, const std::string& songId, int count);
  static bool IsSongFavorite(GameMode mode, const std::string& songId);
  static void SetSongFavorite(GameMode mode, const std::string& songId, int value);
  static bool GetSongOption(GameMode mode, const std::string& songId);
  static void SetSongOption(GameMode mode, const std::string& songId, int value);
  static int GetRating(const std::string& songId, DifficultyMode difficulty, GameMode mode);
  // True if it was better than the stored one.
  static bool TrySetRating(const std::string& songId, DifficultyMode difficulty, int rating, GameMode mode);
  // The character test has unlocks of its own for each character.
  static bool IsCharacterTestSongUnlocked(const std::string& songId, const std::string& characterId);
  static void SetCharacterTestSongUnlocked(const std::string& songId, const std::string& characterId,
                                           int value);
  static int GetCharacterTestSongAdsWatched(const std::string& songId, const std::string& characterId);
  static void SetCharacterTestSongAdsWatched(const std::string& songId, const std::string& characterId,
                                             int count);

  // ---- High scores: `key` is event id + song id, "mode-story", or "week-" + week id ----
  static int GetHighScore(GameMode mode, const std::string& key);
  static bool TrySetHighScore(GameMode mode, const std::string& key, int score);  // true if it is a new best
  static bool IsHighScorePosted(GameMode mode, const std::string& key, int score);
  static void SetHighScorePosted(GameMode mode, const std::string& key, int score);
  static bool IsHighScoreConverted();
  static void SetHighScoreConverted(int value);

  // ---- Weeks, events, mods ----
  static bool IsWeekUnlocked(GameMode mode, const std::string& weekId);
  static void SetWeekUnlocked(GameMode mode, const std::string& weekId, int value);
  static bool IsWeekComplete(GameMode mode, const std::string& weekId);
  static void SetWeekComplete(GameMode mode, const std::string& weekId, int value);
  static std::string GetLastLevel(GameMode mode);
  static void SetLastLevel(GameMode mode, const std::string& level);
  static bool IsEventRewardReceived(const std::string& eventId, const std::string& weekId);
  static void SetEventRewardReceived(const std::string& eventId, const std::string& weekId, int value);
  static int GetModPinStatus(GameMode mode, const std::string& modId);
  static void SetModPinStatus(GameMode mode, const std::string& modId, int value);
  static int GetModPinnedIndex(GameMode mode);
  static void SetModPinnedIndex(GameMode mode, int index);

  // ---- Characters and skins ----
  // `prefix` is the kind: "" the player's own, "OP-", "GF-", "NOTE-", "healthbar-" …
  static std::string MakeCharacterUnlockKey(const std::string& prefix, const std::string& id);
  static bool IsCharacterUnlocked(const std::string& prefix, const std::string& id);
  static void SetCharacterUnlocked(const std::string& prefix, const std::string& id, int value);
  static bool IsCharacterUnlockFlagSet(const std::string& id);
  static void SetCharacterUnlockFlag(const std::string& id, int value);

  // ---- Note colours ----
  static int GetNoteColorSlot(const std::string& name);
  static void SetNoteColorSlot(const std::string& name, int slot);
  static Color GetNoteColor(const std::string& name, int slot = -1);  // -1: the chosen slot
  static void SetNoteColor(const std::string& name, Color color, int slot);
  static std::vector<std::string> GetNoteColorKeys(const std::string& name);  // red, green, blue

  // ---- Items, gacha, login bonus ----
  static int GetBoostItemCount(BoostItemType type);
  static void SetBoostItemCount(BoostItemType type, int count);
  static bool IsGachaShown(const std::string& gachaId);
  static void SetGachaShown(const std::string& gachaId, int value);
  static int GetGachaItemCount(const std::string& itemId);
  static void AddGachaItem(const std::string& itemId, int delta);
  static int GetLoginDay(const std::string& loginBonusId);
  static void SetLoginDay(const std::string& loginBonusId, int day);
  static bool IsLoginBonusRewardClaimed(const std::string& loginBonusId, int day);
  static void SetLoginBonusRewardClaimed(const std::string& loginBonusId, int day, int value);
  static DateTime GetLastLoginTime();
  static void SetLastLoginTime(DateTime date);

  // ---- Counters ----
  static int GetPlayGameCount();  // starts of the app
  static void IncrementPlayGameCount();
  static int GetPlaySongCount();
  static void IncrementPlaySongCount();
  static int GetAdAccumulateRewardCount();
  static void SetAdAccumulateRewardCount(int count);
  static int GetAdAccumulateRewardReceivedCount();
  static void SetAdAccumulateRewardReceivedCount(int count);
  static DateTime GetLastAdAccumulateLoginTime();
  static void SetLastAdAccumulateLoginTime(DateTime date);
  static std::string GetLastTimeOutGame();
  static void SetLastTimeOutGame(const std::string& date);
  static std::string GetLastTimeShowRateGame();
  static void SetLastTimeShowRateGame(const std::string& date);

  // ---- Rankings and profile, as last seen ----
  static std::string GetPlayerPPList();
  static void SetPlayerPPList(const std::string& json);
  static std::string GetTotalPPCache();
  static void SetTotalPPCache(const std::string& json);
  static std::string GetSongPPCache(const std::string& tableKey, const std::string& fallback = "");
  static void SetSongPPCache(const std::string& tableKey, const std::string& json);
  static int GetMaxPPOfSongCloud();
  static void SetMaxPPOfSongCloud(int points);
  static int GetTotalPPAllTimeCloud();
  static void SetTotalPPAllTimeCloud(int points);
  static std::string GetFavoriteSongCloud();
  static void SetFavoriteSongCloud(const std::string& songId);
  static bool IsStatisticsFromPPInfo();
  static void SetStatisticsFromPPInfo(int value);

  // ---- Song catalogue ----
  static std::string GetSongDataUrlDownloaded();
  static void SetSongDataUrlDownloaded(const std::string& url);
  static std::string GetSongDataAdsUrlDownloaded();
  static void SetSongDataAdsUrlDownloaded(const std::string& url);

  // ---- Switches ----
  static bool IsAdsRemoved();  // the player paid for a game without
  static void SetAdsRemoved(int value);
  static int GetPlayRepeatMusicType();
  static void SetPlayRepeatMusicType(int type);
  static bool IsPlayRandomMusic();
  static void SetPlayRandomMusic(int value);
  static bool IsLatencyDialogShown();
  static void SetLatencyDialogShown(int value);
  static std::string GetCountryCode();  // empty until looked up
  static void SetCountryCode(const std::string& code);
  static std::string currentGunId();
  static void SetCurrentGunId(const std::string& id);
  static Duration GetDebugTimeOffset();
  static void SetDebugTimeOffset(Duration offset);
  // False once after each new version.
  static bool CheckEngineVersionUnchanged();

  // ---- Recorded mixes ----
  static std::vector<std::string> GetRecordedList(const std::string& id);
  static void SetRecordedList(const std::string& id, const std::vector<std::string>& names);

  // Unlocks and scores of all modes for the songs of the current list, then the coins.
  static std::vector<BackupData> EnumerateBackupData();

 private:
  static bool IsSongUnlockStored(GameMode mode, const std::string& songId);
  static std::vector<std::string> KeysOfSong(GameMode mode, const std::string& eventId,
                                             const std::string& songId);
  static std::vector<std::string> KeysOfWeek(GameMode mode, const std::string& eventId,
                                             const std::string& weekId);
};
