/*
 * Offers stored values through static calls, with no object to create. Values under a fixed name
 * are private Setting members: converting one reads the store and assigning to it writes, so even
 * the one-line getters and setters here reach the preferences. Values whose name depends on a
 * mode, song, week or other id go through functions in the .cpp that put the key together at each
 * call. The flags at the top are plain memory.
 */
#pragma once
// The player's progress, as stored in the preferences: coins, unlocks, high scores, counters, small switches.
// Each call reads or writes one value; nothing is cached, so that a restored backup counts at once.

#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Math.h"
#include "game/basis/BoostItemType.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/basis/GameMode.h"
#include "game/save/BackupData.h"
#include "game/save/Setting.h"

// Declared only, since a reference is all that IsSongUnlocked takes; code that looks inside a Song
// needs its own header.
class Song;

class SaveStore {
 public:
  // ---- Only for this run ----
  static inline bool isFirstHomeLoad = true;
  static inline bool isFirstTutorialPlay = false;  // on the way through the tutorial song of a first start
  static inline bool isReplayScreenShown = false;
  // Says nothing about claimed rewards; those are stored by day, see IsLoginBonusRewardClaimed.
  static inline bool isLoginBonusShown = false;
  // A reference, not a copy: setting it turns DebugLog::isOn on or off, and the other way round.
  static inline bool& isDebugMode = DebugLog::isOn;

  // Older versions stored scores and unlocks under these; the larger value counts.
  static std::string MakeModeKey(GameMode mode, const std::string& key);
  // For unlocks and ad counts; older high scores were stored with MakeModeKey instead.
  static std::string MakeLegacyModeKey(GameMode mode, const std::string& songId);

  // ---- Coins ----
  static int GetCoins() { return coins; }
  // Replaces the whole balance. The assignment looks like one to a variable but writes to the
  // store.
  static void SetCoins(int amount) { coins = amount; }
  // Reads the balance, adds and writes it back, so a balance fetched earlier is out of date
  // afterwards.
  static void AddCoins(int amount);
  static void SpendCoins(int amount);  // ask GetCoins first
  static int GetMoreCoinByAdsToday() { return moreCoinByAdsToday; }
  // Nothing here starts the count over on a new day; it stays until a caller sets it.
  static void SetMoreCoinByAdsToday(int count) { moreCoinByAdsToday = count; }
  static DateTime GetLastTimeGetMoreCoin() { return lastTimeGetMoreCoin; }  // year 1: never
  // Kept as the text of ShortDate, so whatever that text leaves out is not there on reading.
  static void SetLastTimeGetMoreCoin(DateTime date) { lastTimeGetMoreCoin = date; }

  // ---- Songs ----
  static bool IsSongUnlocked(GameMode mode, const Song& song);
  // True for every song when GameConfig::NUMBER_ADS_TO_UNLOCK_SONG is 0 or less, whatever is
  // stored.
  static bool IsSongUnlockedById(GameMode mode, const std::string& songId);
  // 1 or more means unlocked. Modes that share a list share the entry, so this opens the song in
  // all of them.
  static void SetSongUnlocked(GameMode mode, const std::string& songId, int value);
  static int GetSongAdsWatched(GameMode mode, const std::string& songId);
  // Sets the count and doesn't add to it: after one more ad the caller passes the old count plus
  // 1.
  static void SetSongAdsWatched(GameMode mode, const std::string& songId, int count);
  static bool IsSongFavorite(GameMode mode, const std::string& songId);
  // Above zero is a favourite; 0 takes the mark away.
  static void SetSongFavorite(GameMode mode, const std::string& songId, int value);
  // Depends on a default from GameConfig until SetSongOption has been called for the song.
  static bool GetSongOption(GameMode mode, const std::string& songId);
  static void SetSongOption(GameMode mode, const std::string& songId, int value);
  // The best among this mode and the free play modes that share its list, so it can be higher than
  // what this mode alone has earned.
  static int GetRating(const std::string& songId, DifficultyMode difficulty, GameMode mode);
  // True if it was better than the stored one.
  static bool TrySetRating(const std::string& songId, DifficultyMode difficulty, int rating, GameMode mode);
  // The character test has unlocks of its own for each character.
  static bool IsCharacterTestSongUnlocked(const std::string& songId, const std::string& characterId);
  // Opens the song for this character and no other.
  static void SetCharacterTestSongUnlocked(const std::string& songId, const std::string& characterId,
                                           int value);
  static int GetCharacterTestSongAdsWatched(const std::string& songId, const std::string& characterId);
  // Counts for one pair of song and character; ads watched for one character don't help another.
  static void SetCharacterTestSongAdsWatched(const std::string& songId, const std::string& characterId,
                                             int count);

  // ---- High scores: `key` is event id + song id, "mode-story", or "week-" + week id ----
  static int GetHighScore(GameMode mode, const std::string& key);
  static bool TrySetHighScore(GameMode mode, const std::string& key, int score);  // true if it is a new best
  // Also true for scores below the posted one.
  static bool IsHighScorePosted(GameMode mode, const std::string& key, int score);
  // Overwrites without comparing: after 1200, setting 900 makes 1200 count as not posted.
  static void SetHighScorePosted(GameMode mode, const std::string& key, int score);
  static bool IsHighScoreConverted() { return isHighScoreConverted; }
  // The int becomes a bool on its way into the Setting, so anything but 0, even -1, is stored as
  // true. The flags with an id in their key differ: they store the number itself, and -1 reads as
  // false.
  static void SetHighScoreConverted(int value) { isHighScoreConverted = value; }

  // ---- Weeks, events, mods ----
  static bool IsWeekUnlocked(GameMode mode, const std::string& weekId);
  // Holds for this one mode; weeks are not shared through the mode's list as songs are.
  static void SetWeekUnlocked(GameMode mode, const std::string& weekId, int value);
  static bool IsWeekComplete(GameMode mode, const std::string& weekId);
  // Independent of the unlock: completing a week neither unlocks it nor opens the next one.
  static void SetWeekComplete(GameMode mode, const std::string& weekId, int value);
  static std::string GetLastLevel(GameMode mode);
  static void SetLastLevel(GameMode mode, const std::string& level);
  static bool IsEventRewardReceived(const std::string& eventId, const std::string& weekId);
  // Stored by event and week together, so each week of an event has a reward of its own.
  static void SetEventRewardReceived(const std::string& eventId, const std::string& weekId, int value);
  static int GetModPinStatus(GameMode mode, const std::string& modId);
  static void SetModPinStatus(GameMode mode, const std::string& modId, int value);
  static int GetModPinnedIndex(GameMode mode);
  // One index for each mode; the status of each mod is a separate entry that this leaves alone.
  static void SetModPinnedIndex(GameMode mode, int index);

  // ---- Characters and skins ----
  // `prefix` is the kind: "" the player's own, "OP-", "GF-", "NOTE-", "healthbar-" …
  static std::string MakeCharacterUnlockKey(const std::string& prefix, const std::string& id);
  static bool IsCharacterUnlocked(const std::string& prefix, const std::string& id);
  // Pass the same prefix as when asking, or the unlock lands on another kind with the same id.
  static void SetCharacterUnlocked(const std::string& prefix, const std::string& id, int value);
  static bool IsCharacterUnlockFlagSet(const std::string& id);
  // A second flag beside SetCharacterUnlocked; a caller who wants both has to set both.
  static void SetCharacterUnlockFlag(const std::string& id, int value);

  // ---- Note colours ----
  static int GetNoteColorSlot(const std::string& name);
  // Give the name without its lane, "arrow" and not "arrow_2", because that is where GetNoteColor
  // looks for the chosen slot.
  static void SetNoteColorSlot(const std::string& name, int slot);
  static Color GetNoteColor(const std::string& name, int slot = -1);  // -1: the chosen slot
  // The slot has no default here: it must be given, and storing a colour doesn't make its slot the
  // chosen one.
  static void SetNoteColor(const std::string& name, Color color, int slot);
  // Adds no slot by itself. For any slot but 0 the caller appends it first, as in "arrow_2_3".
  static std::vector<std::string> GetNoteColorKeys(const std::string& name);  // red, green, blue

  // ---- Items, gacha, login bonus ----
  static int GetBoostItemCount(BoostItemType type);
  // Sets the count outright, unlike AddGachaItem, which takes a difference.
  static void SetBoostItemCount(BoostItemType type, int count);
  static bool IsGachaShown(const std::string& gachaId);
  static void SetGachaShown(const std::string& gachaId, int value);
  static int GetGachaItemCount(const std::string& itemId);
  static void AddGachaItem(const std::string& itemId, int delta);
  static int GetLoginDay(const std::string& loginBonusId);
  static void SetLoginDay(const std::string& loginBonusId, int day);
  static bool IsLoginBonusRewardClaimed(const std::string& loginBonusId, int day);
  // Doesn't move the login day on; SetLoginDay is a separate step.
  static void SetLoginBonusRewardClaimed(const std::string& loginBonusId, int day, int value);
  static DateTime GetLastLoginTime() { return lastLoginTime; }
  static void SetLastLoginTime(DateTime date) { lastLoginTime = date; }

  // ---- Counters ----
  static int GetPlayGameCount() { return playGameCount; }  // starts of the app
  // On the right the Setting is read from the store and turned into an int; the assignment then
  // writes the sum back.
  static void IncrementPlayGameCount() { playGameCount = playGameCount + 1; }
  static int GetPlaySongCount() { return playSongCount; }
  static void IncrementPlaySongCount() { playSongCount = playSongCount + 1; }
  static int GetAdAccumulateRewardCount() { return adAccumulateRewardCount; }
  static void SetAdAccumulateRewardCount(int count) { adAccumulateRewardCount = count; }
  static int GetAdAccumulateRewardReceivedCount() { return adAccumulateRewardReceivedCount; }
  // Rewards received and rewards collected are two entries, and setting one doesn't change the
  // other.
  static void SetAdAccumulateRewardReceivedCount(int count) { adAccumulateRewardReceivedCount = count; }
  static DateTime GetLastAdAccumulateLoginTime() { return lastAdAccumulateLoginTime; }
  static void SetLastAdAccumulateLoginTime(DateTime date) { lastAdAccumulateLoginTime = date; }
  static std::string GetLastTimeOutGame() { return lastTimeOutGame; }
  // Plain text, not a date Setting: the format is up to the caller, and none of the checks made on
  // reading a DateTime apply.
  static void SetLastTimeOutGame(const std::string& date) { lastTimeOutGame = date; }
  static std::string GetLastTimeShowRateGame() { return lastTimeShowRateGame; }
  static void SetLastTimeShowRateGame(const std::string& date) { lastTimeShowRateGame = date; }

  // ---- Rankings and profile, as last seen ----
  static std::string GetPlayerPPList();
  static void SetPlayerPPList(const std::string& json);
  static std::string GetTotalPPCache();
  static void SetTotalPPCache(const std::string& json);
  // The fallback is what comes back while nothing is stored for that table.
  static std::string GetSongPPCache(const std::string& tableKey, const std::string& fallback = "");
  static void SetSongPPCache(const std::string& tableKey, const std::string& json);
  static int GetMaxPPOfSongCloud();
  static void SetMaxPPOfSongCloud(int points);
  static int GetTotalPPAllTimeCloud();
  static void SetTotalPPAllTimeCloud(int points);
  static std::string GetFavoriteSongCloud();
  static void SetFavoriteSongCloud(const std::string& songId);
  static bool IsStatisticsFromPPInfo() { return isStatisticsFromPPInfo; }
  static void SetStatisticsFromPPInfo(int value) { isStatisticsFromPPInfo = value; }

  // ---- Song catalogue ----
  static std::string GetSongDataUrlDownloaded() { return songDataUrlDownloaded; }
  static void SetSongDataUrlDownloaded(const std::string& url) { songDataUrlDownloaded = url; }
  static std::string GetSongDataAdsUrlDownloaded() { return songDataAdsUrlDownloaded; }
  static void SetSongDataAdsUrlDownloaded(const std::string& url) { songDataAdsUrlDownloaded = url; }

  // ---- Switches ----
  static bool IsAdsRemoved() { return isAdsRemoved; }  // the player paid for a game without
  static void SetAdsRemoved(int value) { isAdsRemoved = value; }
  static int GetPlayRepeatMusicType() { return playRepeatMusicType; }
  // Stored as given; limits are applied on reading, in Setting.
  static void SetPlayRepeatMusicType(int type) { playRepeatMusicType = type; }
  static bool IsPlayRandomMusic() { return isPlayRandomMusic; }
  static void SetPlayRandomMusic(int value) { isPlayRandomMusic = value; }
  static bool IsLatencyDialogShown() { return isLatencyDialogShown; }
  static void SetLatencyDialogShown(int value) { isLatencyDialogShown = value; }
  static std::string GetCountryCode() { return countryCode; }  // empty until looked up
  static void SetCountryCode(const std::string& code) { countryCode = code; }
  static std::string currentGunId();
  static void SetCurrentGunId(const std::string& id);
  static Duration GetDebugTimeOffset();
  // Can be negative as well as positive, and stays in the store for later starts until set to
  // zero.
  static void SetDebugTimeOffset(Duration offset);
  // False once after each new version.
  static bool CheckEngineVersionUnchanged();

  // ---- Recorded mixes ----
  static std::vector<std::string> GetRecordedList(const std::string& id);
  // Replaces the whole list. Names must be free of commas, which separate them in the store.
  static void SetRecordedList(const std::string& id, const std::vector<std::string>& names);

  // Unlocks and scores of all modes for the songs of the current list, then the coins.
  static std::vector<BackupData> EnumerateBackupData();

 private:
  // These members hold a key, a default and limits but never the value, so they can be constant
  // and still be assigned to. This one points at its default instead of copying it: if GameConfig
  // changes, a player with nothing stored gets the new amount.
  static constexpr Setting<int> coins{.key = "PlayerCoin", .configured = &GameConfig::DEFAULT_PLAYER_COIN};
  static constexpr Setting<int> moreCoinByAdsToday{"NumTimeGetMoreCoinByAdsInDay"};
  static constexpr Setting<DateTime> lastTimeGetMoreCoin{"lastTimeGetMoreCoin"};
  static constexpr Setting<bool> isHighScoreConverted{"IsConvertHighScoreOldToNew"};
  static constexpr Setting<DateTime> lastLoginTime{"last-time-login"};
  static constexpr Setting<int> playGameCount{"number_time_play_game"};
  static constexpr Setting<int> playSongCount{"number_time_play_song"};
  static constexpr Setting<int> adAccumulateRewardCount{"NumberAdAccumulateReward"};
  static constexpr Setting<int> adAccumulateRewardReceivedCount{"NumberTimeReceiveAdAccumulateReward"};
  static constexpr Setting<DateTime> lastAdAccumulateLoginTime{"LastTimeLoginAdAccumulate"};
  // Settings of text may be built only at program start, as std::string members stand in the way
  // of constexpr. Static initialisers in other files should therefore not read them.
  static inline const Setting<std::string> lastTimeOutGame{"last_time_out_game"};
  static inline const Setting<std::string> lastTimeShowRateGame{"last_time_show_rate_game"};
  static constexpr Setting<bool> isStatisticsFromPPInfo{"IsGetDataPlayerStatisticsFromPPInfo"};
  static inline const Setting<std::string> songDataUrlDownloaded{"SongDataUrlDownloaded"};
  static inline const Setting<std::string> songDataAdsUrlDownloaded{"SongDataAdsUrlDownloaded"};
  static constexpr Setting<bool> isAdsRemoved{"remove_ads"};
  // Reads as 2 until the player's choice is stored, so 0 has to be stored to count.
  static constexpr Setting<int> playRepeatMusicType{"PlayRepeatMusicType", 2};
  static constexpr Setting<bool> isPlayRandomMusic{"IsPlayRandomMusic"};
  static constexpr Setting<bool> isLatencyDialogShown{"is-show-dialog-adjust-latency-audio"};
  static inline const Setting<std::string> countryCode{"country_code"};

  // Looks at the stored entries alone and leaves out the GameConfig switch that opens all songs,
  // so it tells what the player really unlocked.
  static bool IsSongUnlockStored(GameMode mode, const std::string& songId);
  static std::vector<std::string> KeysOfSong(GameMode mode, const std::string& eventId,
                                             const std::string& songId);
  static std::vector<std::string> KeysOfWeek(GameMode mode, const std::string& eventId,
                                             const std::string& weekId);
};
