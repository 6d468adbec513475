/*
 * Works out which weeks exist, how they follow one another, which are open or complete, and what
 * finishing one earns. BuildWeekRelationships has to run first: it fills weeksInfo from the whole
 * catalogue and makes one set of links for each of its weeks, and the lookups by number or id read
 * these. Songs of a week come from listSong instead, so they depend on the mode. Unlocked and
 * completed states are saved by week id, as numbers belong to the present catalogue. WeeksAfter
 * joins links and listSong to find what can be played next.
 */
#include <algorithm>
#include <climits>
#include <map>
#include <set>

#include "game/basis/ByDifficulty.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SingerName.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/online/BannerData.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"

using Ids = std::vector<std::string>;

// ---- Weeks and how they follow one another -----------------------------------------------------------

// Of the whole catalogue, whatever the mode lists.
std::vector<WeekInfo> LevelController::GetWeekInfos() const {
  // The map sorts by week number, so weeksInfo is ascending too; GetMaxWeekUnlocked relies on that
  // order.
  std::map<int, SongList> songsOfWeeks;
  for (const SongPtr& song : listAllSongs)
    if (song->week <= GameConfig::MAX_WEEK_SHOW_IN_GAME &&
        SongLists::IsVisible(*song, GameConfig::GAME_VERSION_INT()))
      songsOfWeeks[song->week].push_back(song);

  std::vector<WeekInfo> weeks;
  for (const auto& [week, songs] : songsOfWeeks) {
    // With the tutorial in front, the second song names the week; a week of the tutorial alone
    // takes its data from it.
    const bool startsWithTutorial = songs[0]->id == Song::TutorialId && songs.size() > 1;
    const Song& song = *songs[startsWithTutorial ? 1 : 0];  // who gives the week its name
    WeekInfo info;
    info.week = week;
    info.weekId = song.weekId;
    info.weekName = song.singer;
    info.modId = song.ModOrWeekId();
    info.modName = song.modName.empty() ? song.singer : song.modName;
    info.iconOP = song.opCharacterIcon;
    info.isFreePlayOnly = song.isFreePlayOnly;
    weeks.push_back(info);
  }
  return weeks;
}

void LevelController::BuildWeekRelationships() {
  listWeekRelationships.clear();
  weeksInfo = GetWeekInfos();
  // Weeks of free play only get no links and can't be found by FindWeek, so UnlockWeek and
  // SetWeekCompleteStatus pass them by.
  std::erase_if(weeksInfo, [](const WeekInfo& week) { return week.isFreePlayOnly; });
  // For the first week i - 1 wraps to the highest size_t, which fails the bound and gives no id.
  const auto idsAt = [this](size_t i) { return i < weeksInfo.size() ? Ids{weeksInfo[i].weekId} : Ids{}; };
  for (size_t i = 0; i < weeksInfo.size(); ++i) {
    WeekRelationship links{weeksInfo[i].weekId, idsAt(i + 1), idsAt(i - 1), idsAt(i + 1)};
    if (songData)
      for (const WeekRelationship& authored : songData->weeksRelationships)
        if (authored.weekId == links.weekId) {
          // An authored entry replaces the default links as a whole; the first match counts.
          links = authored;
          break;
        }
    // Sorted so that GetNextWeek, which takes the first, prefers the lowest number.
    // nextWeeksIdCanUnlock keeps its authored order, and there the first entry decides where
    // CheckAndUnlockNextWeek goes on.
    std::stable_sort(
        links.nextWeeksId.begin(), links.nextWeeksId.end(),
        [this](const auto& a, const auto& b) { return GetWeekByWeekId(a) < GetWeekByWeekId(b); });
    listWeekRelationships.push_back(links);
  }
}

// The pointer leads into weeksInfo and is good only until BuildWeekRelationships fills it anew.
const WeekInfo* LevelController::FindWeek(int week) const {
  for (const WeekInfo& info : weeksInfo)
    if (info.week == week) return &info;
  return nullptr;
}
const WeekRelationship* LevelController::FindRelationship(int week) const {
  const std::string id = GetWeekIdByWeek(week);
  for (const WeekRelationship& links : listWeekRelationships)
    if (links.weekId == id) return &links;
  return nullptr;
}

int LevelController::GetFirstWeek() const { return listSong.empty() ? 0 : listSong[0]->week; }
int LevelController::GetMaxWeekLocal() const {
  return listSong.empty() ? 0 : std::min(listSong.back()->week, GameConfig::MAX_WEEK_SHOW_IN_GAME);
}
int LevelController::GetMaxWeek() const {
  return GetMaxWeekLocal() + int(HouseBanners::listWeekBanner.size());
}
// Banner weeks are counted on after the local ones: with 20 as the last local week, week 22 has
// index 2.
int LevelController::GetWeekBannerIndex() const { return currentWeek - GetMaxWeekLocal(); }
std::vector<std::string> LevelController::GetListWeekName() const {
  Ids names;
  for (int week = 0; week < GetMaxWeekLocal(); ++week)
    if (const SongList songs = GetWeekSong(week); !songs.empty()) names.push_back(SingerName(*songs[0]));
  return names;
}

std::string LevelController::GetWeekIdByWeek(int week) const {
  if (const WeekInfo* info = FindWeek(week)) return info->weekId;
  DebugLog::LogError("Not found week: " + std::to_string(week));
  return {};
}
// An unknown id gives 0, not -1, so callers can't tell it from a week numbered 0.
int LevelController::GetWeekByWeekId(const std::string& weekId) const {
  for (const WeekInfo& info : weeksInfo)
    if (info.weekId == weekId) return info.week;
  DebugLog::LogError("Not found week id: " + weekId);
  return 0;
}

// ---- Songs of a week ---------------------------------------------------------------------------------

std::vector<WeekInfo> LevelController::GetWeeks() const {
  std::set<int> sung;
  for (const SongPtr& song : listSong) sung.insert(song->week);
  std::vector<WeekInfo> weeks = weeksInfo;
  std::erase_if(weeks, [&sung](const WeekInfo& week) { return !sung.contains(week.week); });
  return weeks;
}
SongList LevelController::GetWeekSong(int week) const {
  return SongLists::Where(listSong, [week](const SongPtr& song) { return song->week == week; });
}
SongList LevelController::GetWeekSong(int week, GameMode mode) const {
  const bool needsVocal = mode == GameMode::CharacterTestV2;
  return SongLists::Where(
      listSong, [=](const SongPtr& song) { return song->week == week && (song->hasVocal || !needsVocal); });
}
SongList LevelController::GetWeekSong(const std::string& weekId) const {
  return SongLists::Where(listSong, [&](const SongPtr& song) { return song->weekId == weekId; });
}
// What ships with the game needs no download.
bool LevelController::IsWeekDownloaded(const std::string& weekId) const {
  const SongList songs = GetWeekSong(weekId);
  // A week without listed songs counts as downloaded, since all_of holds for an empty list.
  return std::all_of(songs.begin(), songs.end(), [](const SongPtr& song) {
    return song->isIncludeInBuild || AssetDeliveryDownload::Instance()->IsDownloaded(*song);
  });
}

// ---- Unlocked and completed --------------------------------------------------------------------------

bool LevelController::IsWeekUnlocked(GameMode mode, int week) const {
  const WeekInfo* info = FindWeek(week);
  if (!info) return false;
  // The first week of a large enough mod is always open.
  if (const int enough = GameConfig::MIN_WEEK_IN_MOD_TO_UNLOCK_FIRST_WEEK; enough > 0) {
    int count = 0, first = INT_MAX;
    for (const WeekInfo& other : weeksInfo) {
      if (other.modId != info->modId) continue;
      ++count;
      first = std::min(first, other.week);
    }
    if (count >= enough && first == week) return true;
  }
  return SaveStore::IsWeekUnlocked(mode, info->weekId);
}
int LevelController::GetMaxWeekUnlocked(GameMode mode) const {
  // Goes from the highest week down, so a gap of locked weeks below doesn't matter; 0 comes back
  // when none is open.
  for (auto info = weeksInfo.rbegin(); info != weeksInfo.rend(); ++info)
    if (IsWeekUnlocked(mode, info->week)) return info->week;
  return 0;
}
void LevelController::UnlockWeek(int week, GameMode mode) { SetWeekUnlockStatus(mode, week, 1); }
void LevelController::SetWeekUnlockStatus(GameMode mode, int week, int value) {
  if (const WeekInfo* info = FindWeek(week)) SaveStore::SetWeekUnlocked(mode, info->weekId, value);
}
void LevelController::UnlockFirstWeek() {
  if (listSong.empty()) return;
  for (GameMode mode : {GameMode::StoryMode, GameMode::StoryModeNoteUp})
    SaveStore::SetWeekUnlocked(mode, listSong[0]->weekId, 1);
}
// Opens the weeks in both story modes, while the current-week mark is stored only for the mode
// being played.
void LevelController::UnlockToWeek(int week) {
  SetCurrentWeekUnlock(week);
  for (const WeekInfo& info : ins->weeksInfo)
    if (info.week <= week)
      for (GameMode mode : {GameMode::StoryMode, GameMode::StoryModeNoteUp})
        SaveStore::SetWeekUnlocked(mode, info.weekId, 1);
}
void LevelController::SetCurrentWeekUnlock(int week) {
  ins->gameMode == GameMode::StoryModeNoteUp ? PlayerStorage::SetCurrentNoteUpWeekUnlock(week, ins->eventId)
                                             : PlayerStorage::SetCurrentWeekUnlock(week, ins->eventId);
}
int LevelController::GetCurrentWeekUnlock() {
  return ins->gameMode == GameMode::StoryModeNoteUp ? PlayerStorage::GetCurrentNoteUpWeekUnlock(ins->eventId)
                                                    : PlayerStorage::GetCurrentWeekUnlock(ins->eventId);
}
bool LevelController::IsWeekCompleted(GameMode mode, int week) const {
  const WeekInfo* info = FindWeek(week);
  return info && SaveStore::IsWeekComplete(mode, info->weekId);
}
void LevelController::SetWeekCompleteStatus(GameMode mode, int week, int value) {
  if (const WeekInfo* info = FindWeek(week)) SaveStore::SetWeekComplete(mode, info->weekId, value);
}

// ---- What comes after a week -------------------------------------------------------------------------

// A week that the mode lacks gives way to those after it.
Ids LevelController::WeeksAfter(int week, Ids WeekRelationship::*next, int depth) const {
  // The member pointer picks the list of links to follow, so the same walk serves both what
  // follows and what can be unlocked. If A leads to B, and B has no song in listSong but leads to
  // C and D, the result for A is C and D, in B's place.
  Ids found;
  const auto add = [&found](const std::string& id) {
    if (std::find(found.begin(), found.end(), id) == found.end()) found.push_back(id);
  };
  const WeekRelationship* links = FindRelationship(week);
  if (!links) {
    const std::string id = GetWeekIdByWeek(week + 1);
    return id.empty() ? Ids{} : Ids{id};
  }
  // A path without repeats can't be longer than the number of weeks, so a deeper one must have
  // come back to a week.
  if (depth > int(weeksInfo.size())) return {};  // they lead in a circle
  for (const std::string& id : links->*next) {
    const auto info = std::find_if(weeksInfo.begin(), weeksInfo.end(),
                                   [&](const WeekInfo& other) { return other.weekId == id; });
    // Links may name a week that weeksInfo lacks; it is passed over, with what lies behind it.
    if (info == weeksInfo.end()) continue;
    // Asks listSong, so the same links can give other weeks in another mode.
    if (!GetWeekSong(id).empty()) {
      add(id);
    } else {
      for (const std::string& later : WeeksAfter(info->week, next, depth + 1)) add(later);
    }
  }
  return found;
}

std::vector<int> LevelController::NumbersOf(const Ids& weeks) const {
  std::vector<int> numbers;
  for (const std::string& id : weeks) numbers.push_back(GetWeekByWeekId(id));
  return numbers;
}

template <class T>
static T FirstOr(const std::vector<T>& list, T none) {
  return list.empty() ? none : list[0];
}

Ids LevelController::GetNextWeeksId(int week) {
  return ins->WeeksAfter(week, &WeekRelationship::nextWeeksId);
}
Ids LevelController::GetNextWeeksIdCanUnlock(int week) {
  return ins->WeeksAfter(week, &WeekRelationship::nextWeeksIdCanUnlock);
}
std::vector<int> LevelController::GetNextWeeks(int week) { return ins->NumbersOf(GetNextWeeksId(week)); }
std::vector<int> LevelController::GetNextWeeksCanUnlock(int week) {
  return ins->NumbersOf(GetNextWeeksIdCanUnlock(week));
}
// -1 means that nothing follows, as 0 could be a week number.
int LevelController::GetNextWeek(int week) { return FirstOr(GetNextWeeks(week), -1); }
int LevelController::GetNextWeekCanUnlock(int week) { return FirstOr(GetNextWeeksCanUnlock(week), -1); }
std::string LevelController::GetNextWeekId(int week) { return FirstOr(GetNextWeeksId(week), {}); }
std::string LevelController::GetNextWeekIdCanUnlock(int week) {
  return FirstOr(GetNextWeeksIdCanUnlock(week), {});
}

void LevelController::CheckAndUnlockNextWeek(int week) {
  // Here the mark goes up only for a week without links; the ids that follow are opened either
  // way.
  if (!ins->FindRelationship(week)) SetCurrentWeekUnlock(week + 1);
  const Ids next = GetNextWeeksIdCanUnlock(week);
  for (const std::string& id : next) SaveStore::SetWeekUnlocked(ins->gameMode, id, 1);
  if (next.empty()) return;
  const SongList& songs = ins->listSong;
  const auto first =
      std::find_if(songs.begin(), songs.end(), [&](const SongPtr& song) { return song->weekId == next[0]; });
  // Overrides the step NextSong has just made: if it went to 4 but week next[0] begins at 9, play
  // goes on at 9.
  if (first != songs.end()) ins->currentSongId = int(first - songs.begin());
}

// ---- The end of a week -------------------------------------------------------------------------------

static int DefaultCoinBonus(DifficultyMode difficulty) {
  using G = GameConfig;
  return ByDifficulty(difficulty, G::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_EASY,
                      G::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR, G::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HARD,
                      G::NUM_COIN_BONUS_EACH_SONG_WEEK_CLEAR_HELL);
}

int LevelController::GetCoinBonusWhenClearWeek() const {
  if (GameConfig::IS_COIN_SYSTEM_ENABLED == 0) return 0;
  int coins = 0;
  for (const SongPtr& song : GetWeekSong(currentWeek)) {
    // -1 marks a song without a bonus of its own, while 0 is a bonus of nothing: own values of -1,
    // 25 and 0 with a default of 10 make 35.
    const int own = song->GetCoinBonus(gameDifficultMode);
    coins += own == -1 ? DefaultCoinBonus(gameDifficultMode) : own;
  }
  return coins;
}

void LevelController::ClearWeek() {
  weekScore = 0;
  // Makes the next AddScore start the week's total afresh, even in the week just left.
  lastScoredWeek = -1;
  isWeekPaid = false;
}
