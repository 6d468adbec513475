/*
 * Builds the text keys under which progress is kept in Preferences, and reads and writes through
 * them. Small helpers put kind, mode and ids together, so that a getter and its setter meet at the
 * same entry. Songs, ad counts and high scores may also lie under an older key: their getters look
 * at both and let the larger number win, while the setters write the newer key alone. Keys are the
 * format of the player's saved data, so changing one letter of them cuts off what is already
 * stored.
 */
#include "game/save/SaveStore.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Split.h"
#include "engine/core/Stage.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "game/save/StoredAnswer.h"

using Preferences::GetInt;
using Preferences::GetText;
using Preferences::SetInt;
using Preferences::SetText;

namespace {

// The values match the initialisers in the header, so a flag added there needs its line here too.
// Since isDebugMode is a reference, this also switches off DebugLog::isOn.
OnReset reset([] {
  SaveStore::isFirstHomeLoad = true;
  SaveStore::isFirstTutorialPlay = SaveStore::isReplayScreenShown = SaveStore::isLoginBonusShown =
      SaveStore::isDebugMode = false;
});

// The mode goes through ModeOfList first, so modes that share a list also share unlocks, ad counts
// and favourites. Kind "unlock" and song "abc" give "unlock_song_", the name of the list's mode,
// then "_abc".
std::string SongKey(const char* kind, GameMode mode, const std::string& songId) {
  return std::string(kind) + "_song_" + NameOf(ModeOfList(mode)) + "_" + songId;
}
// Takes the mode as it is, without ModeOfList. FreePlayShottingGame and "abc" give
// "unlock_song_shotting-abc".
std::string LegacySongKey(const char* kind, GameMode mode, const std::string& songId) {
  return std::string(kind) + "_song_" + SaveStore::MakeLegacyModeKey(mode, songId);
}
// The pair travels as if it were one song id: character "bob" and song "abc" end the key in
// "_bob_abc".
std::string CharacterTestKey(const char* kind, const std::string& songId, const std::string& characterId) {
  return SongKey(kind, GameMode::CharacterTest, characterId + "_" + songId);
}
// Here the character stands between the dashes, as in "unlock_song_ctest-bob-abc". The "ctest--"
// of MakeLegacyModeKey is the same form with no character in it.
std::string LegacyCharacterTestKey(const char* kind, const std::string& songId,
                                   const std::string& characterId) {
  return std::string(kind) + "_song_ctest-" + characterId + "-" + songId;
}
// The kind brings its own dash: "WeekUnlock-" and week "3" give "WeekUnlock-3-" and the mode's
// name.
std::string WeekKey(const char* kind, GameMode mode, const std::string& weekId) {
  return std::string(kind) + weekId + "-" + NameOf(mode);
}
// Uses the mode itself and not its list, so two modes with a common list still keep separate high
// scores.
std::string HighScoreKey(GameMode mode, const std::string& key) {
  return "high_score_" + NameOf(mode) + "_" + key;
}
// Each mode has its own entry; GetRating is what brings the entries of one list together.
std::string RatingKey(const std::string& songId, DifficultyMode difficulty, GameMode mode) {
  return "Rating_" + NameOf(mode) + "_" + songId + "_" + NameOf(difficulty);
}

}  // namespace

// GetHighScore looks for older scores under "high_score_" plus this key, and the backup lists use
// it too.
std::string SaveStore::MakeModeKey(GameMode mode, const std::string& key) {
  return InfoOf(mode).keyPrefix + key;
}

// TwoVesker puts its mark behind the id ("abc-2vesker"), the other named modes put it in front.
// All remaining modes share the bare id, so one old unlock counts in each of them.
std::string SaveStore::MakeLegacyModeKey(GameMode mode, const std::string& songId) {
  switch (mode) {
    case GameMode::TilesHopFreePlay: return "-2vesker" + songId;
    case GameMode::FreePlayShottingGame: return "shotting-" + songId;
    case GameMode::CharacterTest: return "ctest--" + songId;
    case GameMode::TwoVesker: return songId + "-2vesker";
    default: return songId;
  }
}

// ---- Coins ----

void SaveStore::AddCoins(int amount) { SetCoins(WrappedSum(GetCoins(), amount)); }
// The balance is not checked here: with 30 coins, spending 50 hands -20 to SetCoins.
void SaveStore::SpendCoins(int amount) { SetCoins(WrappedSum(GetCoins(), -amount)); }

// ---- Songs ----

bool SaveStore::IsSongUnlockedById(GameMode mode, const std::string& songId) {
  // With no ads asked for, every song is open and the store isn't even looked at.
  return GameConfig::NUMBER_ADS_TO_UNLOCK_SONG <= 0 || IsSongUnlockStored(mode, songId);
}
bool SaveStore::IsSongUnlockStored(GameMode mode, const std::string& songId) {
  // One entry is enough. Writing 0 to the newer one therefore doesn't lock a song whose older
  // entry is above zero.
  return GetInt(SongKey("unlock", mode, songId)) >= 1 || GetInt(LegacySongKey("unlock", mode, songId)) > 0;
}
void SaveStore::SetSongUnlocked(GameMode mode, const std::string& songId, int value) {
  SetInt(SongKey("unlock", mode, songId), value);
}
int SaveStore::GetSongAdsWatched(GameMode mode, const std::string& songId) {
  // The two counts are not added up: 2 under the newer key and 5 under the older one give 5.
  return std::max(GetInt(SongKey("ads", mode, songId)), GetInt(LegacySongKey("ads", mode, songId)));
}
void SaveStore::SetSongAdsWatched(GameMode mode, const std::string& songId, int count) {
  SetInt(SongKey("ads", mode, songId), count);
}
bool SaveStore::IsSongFavorite(GameMode mode, const std::string& songId) {
  // Favourites have no older key to look under.
  return GetInt(SongKey("favorite", mode, songId)) > 0;
}
void SaveStore::SetSongFavorite(GameMode mode, const std::string& songId, int value) {
  SetInt(SongKey("favorite", mode, songId), value);
}
bool SaveStore::GetSongOption(GameMode mode, const std::string& songId) {
  // The configured default applies while nothing is stored; a stored 0 switches the option off
  // whatever the default says.
  return GetInt("SongOption-" + NameOf(mode) + "-" + songId, GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT) >
         0;
}
void SaveStore::SetSongOption(GameMode mode, const std::string& songId, int value) {
  SetInt("SongOption-" + NameOf(mode) + "-" + songId, value);
}
// Whichever way its notes went: its row in the list has room for one medal.
int SaveStore::GetRating(const std::string& songId, DifficultyMode difficulty, GameMode mode) {
  // Starts with the mode's own entry because the mode may be none of the four below. With 2 stored
  // for FreePlay and 4 for FreePlayNoteUp, both return 4 if ModeOfList puts them in one list.
  int best = GetInt(RatingKey(songId, difficulty, mode));
  for (const GameMode way : {GameMode::FreePlay, GameMode::FreePlayNoteUp, GameMode::FreePlayLandscape,
                             GameMode::FreePlayNoteUpLandscape})
    if (ModeOfList(way) == ModeOfList(mode))
      best = std::max(best, GetInt(RatingKey(songId, difficulty, way)));
  return best;
}
bool SaveStore::TrySetRating(const std::string& songId, DifficultyMode difficulty, int rating,
                             GameMode mode) {
  // Compares with the best of the whole list but writes under the mode's own key. If FreePlay
  // holds 4, a 3 in a mode of the same list is refused, while a 5 is stored beside the 4, which
  // stays. While the best is 0 there is nothing to beat and the rating is stored as it comes.
  const int best = GetRating(songId, difficulty, mode);
  if (best > 0 && rating <= best) return false;
  SetInt(RatingKey(songId, difficulty, mode), rating);
  return true;
}

bool SaveStore::IsCharacterTestSongUnlocked(const std::string& songId, const std::string& characterId) {
  // The same switch as in IsSongUnlockedById: without ads to watch, each pair of song and
  // character is open.
  if (GameConfig::NUMBER_ADS_TO_UNLOCK_SONG <= 0) return true;
  return GetInt(CharacterTestKey("unlock", songId, characterId)) >= 1 ||
         GetInt(LegacyCharacterTestKey("unlock", songId, characterId)) > 0;
}
void SaveStore::SetCharacterTestSongUnlocked(const std::string& songId, const std::string& characterId,
                                             int value) {
  SetInt(CharacterTestKey("unlock", songId, characterId), value);
}
int SaveStore::GetCharacterTestSongAdsWatched(const std::string& songId, const std::string& characterId) {
  // As with plain songs, the larger of the two counts holds, not their sum.
  return std::max(GetInt(CharacterTestKey("ads", songId, characterId)),
                  GetInt(LegacyCharacterTestKey("ads", songId, characterId)));
}
void SaveStore::SetCharacterTestSongAdsWatched(const std::string& songId, const std::string& characterId,
                                               int count) {
  SetInt(CharacterTestKey("ads", songId, characterId), count);
}

// ---- High scores ----

int SaveStore::GetHighScore(GameMode mode, const std::string& key) {
  // An older score counts until a better one is stored under the newer key: 900 new and 1200 old
  // give 1200.
  return std::max(GetInt(HighScoreKey(mode, key)), GetInt("high_score_" + MakeModeKey(mode, key)));
}
bool SaveStore::TrySetHighScore(GameMode mode, const std::string& key, int score) {
  // Equalling the best is not a new best: with 1200 stored, 1200 returns false and 1201 is
  // written.
  if (GetHighScore(mode, key) >= score) return false;
  SetInt(HighScoreKey(mode, key), score);
  return true;
}
bool SaveStore::IsHighScorePosted(GameMode mode, const std::string& key, int score) {
  // The entry holds the score that was posted, not a flag. After posting 1200, a question about
  // 1200 or less gives true and one about 1300 gives false, so a new best has to be posted again.
  return GetInt("post_" + HighScoreKey(mode, key)) >= score;
}
void SaveStore::SetHighScorePosted(GameMode mode, const std::string& key, int score) {
  SetInt("post_" + HighScoreKey(mode, key), score);
}

// ---- Weeks, events, mods ----

bool SaveStore::IsWeekUnlocked(GameMode mode, const std::string& weekId) {
  return GetInt(WeekKey("WeekUnlock-", mode, weekId)) > 0;
}
void SaveStore::SetWeekUnlocked(GameMode mode, const std::string& weekId, int value) {
  SetInt(WeekKey("WeekUnlock-", mode, weekId), value);
}
bool SaveStore::IsWeekComplete(GameMode mode, const std::string& weekId) {
  return GetInt(WeekKey("WeekComplete-", mode, weekId)) > 0;
}
void SaveStore::SetWeekComplete(GameMode mode, const std::string& weekId, int value) {
  SetInt(WeekKey("WeekComplete-", mode, weekId), value);
}
std::string SaveStore::GetLastLevel(GameMode mode) { return GetText("last-level-" + NameOf(mode)); }
void SaveStore::SetLastLevel(GameMode mode, const std::string& level) {
  SetText("last-level-" + NameOf(mode), level);
}
bool SaveStore::IsEventRewardReceived(const std::string& eventId, const std::string& weekId) {
  // No mode in the key: a reward taken in one mode counts as taken in all of them.
  return GetInt("EventRewardReceived-" + eventId + "-" + weekId) > 0;
}
void SaveStore::SetEventRewardReceived(const std::string& eventId, const std::string& weekId, int value) {
  SetInt("EventRewardReceived-" + eventId + "-" + weekId, value);
}
int SaveStore::GetModPinStatus(GameMode mode, const std::string& modId) {
  // Handed back as the number itself, not tested against zero as the flags are.
  return GetInt("ModPinStatus_" + NameOf(mode) + "_" + modId);
}
void SaveStore::SetModPinStatus(GameMode mode, const std::string& modId, int value) {
  SetInt("ModPinStatus_" + NameOf(mode) + "_" + modId, value);
}
int SaveStore::GetModPinnedIndex(GameMode mode) { return GetInt("ModPinnedIndex_" + NameOf(mode)); }
void SaveStore::SetModPinnedIndex(GameMode mode, int index) {
  SetInt("ModPinnedIndex_" + NameOf(mode), index);
}

// ---- Characters and skins ----

std::string SaveStore::MakeCharacterUnlockKey(const std::string& prefix, const std::string& id) {
  // "OP-" and "bob" give "OP-UnlockCharacterbob"; an empty prefix leaves "UnlockCharacterbob". The
  // prefix keeps equal ids of different kinds apart.
  return prefix + "UnlockCharacter" + id;
}
bool SaveStore::IsCharacterUnlocked(const std::string& prefix, const std::string& id) {
  return GetInt(MakeCharacterUnlockKey(prefix, id)) > 0;
}
void SaveStore::SetCharacterUnlocked(const std::string& prefix, const std::string& id, int value) {
  SetInt(MakeCharacterUnlockKey(prefix, id), value);
}
// An entry apart from the one of IsCharacterUnlocked, with no prefix for the kind. Setting one
// leaves the other as it was.
bool SaveStore::IsCharacterUnlockFlagSet(const std::string& id) { return GetInt("unlock_char_" + id) > 0; }
void SaveStore::SetCharacterUnlockFlag(const std::string& id, int value) {
  SetInt("unlock_char_" + id, value);
}

// ---- Note colours ----

int SaveStore::GetNoteColorSlot(const std::string& name) { return GetInt("NOTE-Color-Slot-" + name); }
void SaveStore::SetNoteColorSlot(const std::string& name, int slot) {
  SetInt("NOTE-Color-Slot-" + name, slot);
}

// Finds the slot first, then the three entries of that slot. For "arrow_2" and -1 it asks for the
// slot stored under "arrow"; if that is 3, red is read from "NOTE-Color-R-arrow_2_3". The lane
// stays in the colour key and is dropped just for the choice of slot.
Color SaveStore::GetNoteColor(const std::string& name, int slot) {
  if (slot == -1) {  // chosen for the skin, without the "_2" of a lane
    const size_t end = name.rfind('_');
    // A name without an underscore, or with its last one at the very start, is used whole, so the
    // slot is never looked up under an empty name.
    slot = GetNoteColorSlot(end == std::string::npos || end == 0 ? name : name.substr(0, end));
  }
  // Slot 0 has no number in its key. SetNoteColor must build the name the same way, or saved
  // colours aren't found.
  const auto keys = GetNoteColorKeys(slot == 0 ? name : name + "_" + std::to_string(slot));
  // Each channel falls back to 1 by itself, so a colour never saved comes out white.
  return {Preferences::GetFloat(keys[0], 1), Preferences::GetFloat(keys[1], 1),
          Preferences::GetFloat(keys[2], 1)};
}
// Needs a real slot: -1 is not looked up here and would become part of the key as "_-1".
void SaveStore::SetNoteColor(const std::string& name, Color color, int slot) {
  const auto keys = GetNoteColorKeys(slot == 0 ? name : name + "_" + std::to_string(slot));
  Preferences::SetFloat(keys[0], color.r);
  Preferences::SetFloat(keys[1], color.g);
  Preferences::SetFloat(keys[2], color.b);
}
// Reader and writer pick the channels by position, so the order red, green, blue must stay.
std::vector<std::string> SaveStore::GetNoteColorKeys(const std::string& name) {
  return {"NOTE-Color-R-" + name, "NOTE-Color-G-" + name, "NOTE-Color-B-" + name};
}

// ---- Items, gacha, login bonus ----

int SaveStore::GetBoostItemCount(BoostItemType type) { return GetInt("num_" + NameOf(type)); }
void SaveStore::SetBoostItemCount(BoostItemType type, int count) { SetInt("num_" + NameOf(type), count); }
bool SaveStore::IsGachaShown(const std::string& gachaId) { return GetInt("show_gacha_" + gachaId) > 0; }
void SaveStore::SetGachaShown(const std::string& gachaId, int value) {
  SetInt("show_gacha_" + gachaId, value);
}
int SaveStore::GetGachaItemCount(const std::string& itemId) { return GetInt("gachaItem_" + itemId); }
void SaveStore::AddGachaItem(const std::string& itemId, int delta) {
  // The delta is added to the stored count, so a negative one takes items away. Nothing here stops
  // the count at zero.
  SetInt("gachaItem_" + itemId, WrappedSum(GetGachaItemCount(itemId), delta));
}
int SaveStore::GetLoginDay(const std::string& loginBonusId) { return GetInt("login-day-" + loginBonusId); }
void SaveStore::SetLoginDay(const std::string& loginBonusId, int day) {
  SetInt("login-day-" + loginBonusId, day);
}
bool SaveStore::IsLoginBonusRewardClaimed(const std::string& loginBonusId, int day) {
  // Each day of each bonus has its own entry, so days can be claimed in any order.
  return GetInt("login-bonus-claimed-reward-" + loginBonusId + "-" + std::to_string(day)) > 0;
}
void SaveStore::SetLoginBonusRewardClaimed(const std::string& loginBonusId, int day, int value) {
  SetInt("login-bonus-claimed-reward-" + loginBonusId + "-" + std::to_string(day), value);
}

// ---- Rankings and profile: a new online table starts with nothing ----

std::string SaveStore::GetPlayerPPList() {
  return GetText("listPlayerPP_" + GameConfig::PP_RANKING_TABLE_KEY);
}
void SaveStore::SetPlayerPPList(const std::string& json) {
  SetText("listPlayerPP_" + GameConfig::PP_RANKING_TABLE_KEY, json);
}

std::string SaveStore::GetTotalPPCache() {
  return GetText("ListTotalPPCached_" + GameConfig::PP_RANKING_TABLE_KEY);
}
void SaveStore::SetTotalPPCache(const std::string& json) {
  StoreAnswer("ListTotalPPCached_" + GameConfig::PP_RANKING_TABLE_KEY, json);
}
std::string SaveStore::GetSongPPCache(const std::string& tableKey, const std::string& fallback) {
  // The caller names the table here, where the other rankings take theirs from GameConfig; each
  // table so has its own cache.
  return GetText("ListSongPPCached_" + tableKey, fallback);
}
void SaveStore::SetSongPPCache(const std::string& tableKey, const std::string& json) {
  StoreAnswer("ListSongPPCached_" + tableKey, json);
}
int SaveStore::GetMaxPPOfSongCloud() {
  // This and the next two values hang on the player info table, not on the ranking table, so a new
  // key for one leaves the other's data in place.
  return GetInt("MaxPPOfSongCloud" + GameConfig::PLAYER_INFO_TABLE_KEY);
}
void SaveStore::SetMaxPPOfSongCloud(int points) {
  SetInt("MaxPPOfSongCloud" + GameConfig::PLAYER_INFO_TABLE_KEY, points);
}
int SaveStore::GetTotalPPAllTimeCloud() {
  // The odd capital in "ToTal" is part of the stored key and has to match in the setter.
  return GetInt("ToTalPPAllTimeCloud" + GameConfig::PLAYER_INFO_TABLE_KEY);
}
void SaveStore::SetTotalPPAllTimeCloud(int points) {
  SetInt("ToTalPPAllTimeCloud" + GameConfig::PLAYER_INFO_TABLE_KEY, points);
}
std::string SaveStore::GetFavoriteSongCloud() {
  return GetText("FavoriteSongCloud" + GameConfig::PLAYER_INFO_TABLE_KEY);
}
void SaveStore::SetFavoriteSongCloud(const std::string& songId) {
  SetText("FavoriteSongCloud" + GameConfig::PLAYER_INFO_TABLE_KEY, songId);
}

// ---- Switches ----

std::string SaveStore::currentGunId() { return GetText("current_gun_id", GameConfig::DEFAULT_GUN_ID); }
void SaveStore::SetCurrentGunId(const std::string& id) { SetText("current_gun_id", id); }
// Ticks are kept as text; what can't be parsed counts as no offset.
Duration SaveStore::GetDebugTimeOffset() { return {ParseLong(GetText("debug-offset-time")).value_or(0)}; }
void SaveStore::SetDebugTimeOffset(Duration offset) {
  SetText("debug-offset-time", std::to_string(offset.ticks));
}

// Asking also stores the running version, so after an update the first call returns false and the
// next one true. A caller who needs the answer twice has to keep it.
bool SaveStore::CheckEngineVersionUnchanged() {
  if (GetText("LogCurrentEngineVersion") == GameConfig::GAME_VERSION_STR) return true;
  SetText("LogCurrentEngineVersion", GameConfig::GAME_VERSION_STR);
  return false;
}

// ---- Recorded mixes ----

std::vector<std::string> SaveStore::GetRecordedList(const std::string& id) {
  return SplitFilled(GetText("ListRecorded_" + id), ",");
}
// Names are joined by commas with no escaping, so a name must not contain one, or it comes back as
// two. Empty names are left out: "a", "" and "b" are stored as "a,b".
void SaveStore::SetRecordedList(const std::string& id, const std::vector<std::string>& names) {
  std::string text;
  for (const std::string& name : names)
    if (!name.empty()) text += (text.empty() ? "" : ",") + name;
  // An empty list is written as empty text, replacing what was there.
  SetText("ListRecorded_" + id, text);
}

// ---- Keys to back up ----

std::vector<std::string> SaveStore::KeysOfSong(GameMode mode, const std::string& eventId,
                                               const std::string& songId) {
  // Gives names of entries, not their values. Ad counts, favourites and ratings are not among
  // them.
  return {SongKey("unlock", mode, songId), MakeModeKey(mode, eventId + songId), HighScoreKey(mode, songId)};
}
std::vector<std::string> SaveStore::KeysOfWeek(GameMode mode, const std::string& eventId,
                                               const std::string& weekId) {
  // The first key has the "week-" form that high scores use: no event and week "3" give "week-3"
  // behind the mode's prefix.
  return {MakeModeKey(mode, eventId + "week-" + weekId), WeekKey("WeekUnlock-", mode, weekId),
          WeekKey("WeekComplete-", mode, weekId)};
}
