/*
 * Keeps small facts as numbers and texts in the preferences, under a fixed name or one that ends
 * in the song's id, and answers questions about the current song list. Lists of ids are one text
 * with commas between, so an id must not have a comma in it. The list queries read
 * LevelController's listSong anew at each call and combine it with the unlocks in SaveStore.
 */
#include "game/catalogue/songs/GameStatic.h"

#include <algorithm>

#include "engine/core/Split.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/save/SaveStore.h"

using Preferences::GetInt;
using Preferences::GetText;
using Preferences::SetInt;
using Preferences::SetText;

REGISTER(GameStatic);

namespace {

// Without a LevelController the list is empty rather than absent, so the queries below need no
// check of their own. The reference is to the live list: don't hold it across a change of mode,
// which updates that list.
const SongList& Songs() {
  static const SongList none;
  return LevelController::ins ? LevelController::ins->listSong : none;
}

// No wrap at the ends: in a list of 3, the song at place 2 has no next one and that at 0 no
// previous one. `place` is tested on its own, as -1 with a step of 1 would otherwise yield song 0.
SongPtr Neighbour(const std::string& songId, int step) {
  const SongList& songs = Songs();
  const int place = SongLists::IndexOf(songs, songId), next = place + step;
  return place >= 0 && next >= 0 && next < int(songs.size()) ? songs[next] : nullptr;
}

SongList SongsThatAre(bool unlocked, GameMode mode) {
  SongList found;
  for (const SongPtr& song : Songs())
    if (SaveStore::IsSongUnlockedById(mode, song->id) == unlocked) found.push_back(song);
  return found;
}

}  // namespace

// ---- Unlocks ----

int GameStatic::getTotalNumberSongUnlock() { return GetInt("total_number_song_unlock"); }
void GameStatic::setTotalNumberSongUnlock(int count) { SetInt("total_number_song_unlock", count); }
void GameStatic::countTotalNumberSongUnlock() { setTotalNumberSongUnlock(getTotalNumberSongUnlock() + 1); }
std::vector<std::string> GameStatic::getListLastSongsUnlock() {
  return SplitFilled(GetText("last_songs_unlock"), ",");
}
void GameStatic::setListLastSongsUnlock(const std::string& ids) { SetText("last_songs_unlock", ids); }
void GameStatic::setLastSongsUnlock(const std::string& songId) {
  auto ids = getListLastSongsUnlock();
  // One goes for one that comes: with a limit of 3, "a,b,c" and a new d become "b,c,d". An id that
  // is already there is added again.
  if (!ids.empty() && int(ids.size()) >= GameConfig::NUMBER_SONG_LAST_UNLOCK) ids.erase(ids.begin());
  std::string text;
  for (const std::string& id : ids) text += id + ",";
  setListLastSongsUnlock(text + songId);
}

// ---- Songs ----

int GameStatic::getHighScoreStar(const std::string& songId) { return GetInt("high_score_star_" + songId); }
void GameStatic::SetRecentAddNewSongsFlag(int value) { SetInt("recent_add_new_songs", value); }
// Doesn't look for duplicates. The flag stays at 1 until SetRecentAddNewSongsFlag sets it back.
void GameStatic::addSongExtra(const std::string& songId) {
  const std::string ids = GetText("list_song_extra_id");
  setListSongsExtra(ids.empty() ? songId : ids + "," + songId);
  SetRecentAddNewSongsFlag(1);
}
void GameStatic::setListSongsExtra(const std::string& ids) { SetText("list_song_extra_id", ids); }
std::vector<std::string> GameStatic::getListSongsExtra() {
  return SplitFilled(GetText("list_song_extra_id"), ",");
}
std::string GameStatic::getSingerName(const std::string& songId) { return GetText("singer_name_" + songId); }
void GameStatic::setSingerName(const std::string& songId, const std::string& name) {
  SetText("singer_name_" + songId, name);
}
std::string GameStatic::getSongName(const std::string& songId) { return GetText("song_name_" + songId); }
void GameStatic::setSongName(const std::string& songId, const std::string& name) {
  SetText("song_name_" + songId, name);
}
Json GameStatic::getSongInfo(const std::string& songId) {
  return Json::Parse(GetText("song_info_" + songId));
}
void GameStatic::setSongInfo(const std::string& songId, const std::string& json) {
  SetText("song_info_" + songId, json);
}
// A later setup covers the earlier ones: with 5 stored, version 5 and those below count as done, 6
// does not.
bool GameStatic::isSetupStatusListSong(int version) { return GetInt("setup_song_data_version") >= version; }
void GameStatic::setupStatusListSong(int version) { SetInt("setup_song_data_version", version); }
bool GameStatic::isClickAdsID(int number) { return GetInt("click_ads_" + std::to_string(number)) != 0; }
void GameStatic::setClickAdsID(int number, int value) {
  SetInt("click_ads_" + std::to_string(number), value);
}
bool GameStatic::HasSongAudioFile(const Song& song) {
  return Files::Exists(Files::Data() + "/MusicData/" + song.GetFileIdOrId() + ".mp3");
}
bool GameStatic::hasSongData(const std::string& songId) {
  return Files::Exists(Files::Data() + "/" + songId + ".json");
}
void GameStatic::openStore() { Desktop::OpenLink(GameConfig::GAME_URL); }

// ---- In the current song list ----

SongPtr GameStatic::getNextSong(const std::string& songId) { return Neighbour(songId, 1); }
SongPtr GameStatic::getPreviousSong(const std::string& songId) { return Neighbour(songId, -1); }
SongList GameStatic::getListSongUnLocked(GameMode mode) { return SongsThatAre(true, mode); }
SongList GameStatic::getListSongLocked(GameMode mode) { return SongsThatAre(false, mode); }
// Keeps the order of the song list; a count of 0 or less gives none.
std::vector<std::string> GameStatic::getListSongIDToUnlock(GameMode mode, const std::string& excludedId,
                                                           int count) {
  std::vector<std::string> ids;
  for (const SongPtr& song : getListSongLocked(mode))
    if (song->id != excludedId && int(ids.size()) < count) ids.push_back(song->id);
  return ids;
}
// The place just before the first locked song: when songs 0 to 3 are open and 4 is locked, it is
// 3. The result is 0 when song 0 or 1 is the first locked one, but also when none is locked or the
// list is empty.
int GameStatic::getFirstSongLock(GameMode mode) {
  const SongList& songs = Songs();
  for (int i = 0; i < int(songs.size()); ++i)
    if (!SaveStore::IsSongUnlockedById(mode, songs[i]->id)) return std::max(0, i - 1);
  return 0;
}
