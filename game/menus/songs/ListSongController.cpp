/*
 * Decides which songs a tab lists and hands them to the scroller. PrepareListSong merges the
 * catalogue with the advertised songs into prepared_, and loadListSong filters that or the plain
 * catalogue through SongsOf, reloads the rows, then deals with the song just played, a new medal
 * and a first choice. The search text, week and mod id are kept in members, so they must be set
 * before loadListSong runs. LevelController::ins must exist by then, as only PrepareListSong
 * checks for it.
 */
#include "game/menus/songs/ListSongController.h"

#include <set>

#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/menus/songs/NewMedal.h"
#include "game/menus/songs/SongUI.h"
#include "game/save/SaveStore.h"

REGISTER(ListSongController);

void ListSongController::PrepareListSong() {
  const LevelController* level = LevelController::ins.Get();
  if (!level) return;
  prepared_ = level->listSong;
  if (gameMode == GameMode::PracticeFreePlay || !level->songDataAds) return;
  std::set<std::string> ids;
  for (const SongPtr& song : prepared_) ids.insert(song->id);
  // An advertised song whose id is already in the catalogue is skipped, so it doesn't appear
  // twice.
  for (const SongPtr& song : level->songDataAds->listSong)
    if (!ids.contains(song->id)) prepared_.push_back(song);
}

void ListSongController::loadListSong(int tab, const std::string& id, int scrollIndex) {
  if (tab == SEARCH_SONGS && searchText_.empty()) tab = currentTab;
  // currentTab never becomes SEARCH_SONGS, so an emptied search finds the tab it came from.
  // Opening another tab drops the search text.
  if (tab != SEARCH_SONGS) {
    currentTab = tab;
    searchText_.clear();
  }
  if (tab == MOD_SONGS && !id.empty()) selectedModId_ = id;
  if (tab == YOUTUBE_SONGS) ToastManager::Tell("Cần mạng để chơi bài hát trong khu vực này !!!");
  listSongs = SongsOf(tab);
  // Reset for each load, because row heights and song numbers depend on it and only ALL_SONGS may
  // set it again.
  noticeIndex_ = kNoNotice;
  if (tab == ALL_SONGS) AddNotice();
  informText->Object()->SetActive(listSongs.empty() && (tab == SEARCH_SONGS || tab == FAVOURITE_SONGS));
  informText->text =
      Translated(tab == SEARCH_SONGS ? "No song sounds like that" : "Songs with a red heart stay here");
  scroller->Reload();
  ScrollToRow(scrollIndex);
  ShowJustPlayed();
  if (newMedal) newMedal->ShowIfEarned();
  // Comes last, so that a song just played is chosen before the first one in sight is considered.
  if (!chosenSong) ChooseFirst();
}

SongList ListSongController::SongsOf(int tab) const {
  const LevelController& level = *LevelController::ins;
  switch (tab) {
    case ALL_SONGS: return prepared_;
    case FAVOURITE_SONGS:
      return SongLists::Where(
          prepared_, [this](const SongPtr& song) { return SaveStore::IsSongFavorite(gameMode, song->id); });
    case SEARCH_SONGS: return SongLists::Matching(prepared_, searchText_);
    case NEWS_SONGS: return SongLists::NewestByMod(level.listSong, GameConfig::NUM_SONGS_NEW_IN_LIST);
    case WEEK_SONGS: return level.GetWeekSong(selectedWeek_, gameMode);
    case MOD_SONGS:
      return SongLists::Where(level.listSong,
                              [this](const SongPtr& song) { return song->ModOrWeekId() == selectedModId_; });
    default: return {};
  }
}

// Before the first locked song that neither its own stars nor those of the song before it can open.
void ListSongController::AddNotice() {
  if (GameConfig::CAN_UNLOCK_SONG_WHEN_PLAY_STORY_MODE <= 0) return;
  const auto hasFewStars = [](const SongPtr& song) {
    return GameStatic::getHighScoreStar(song->id) < GameConfig::NUMBER_STAR_TO_UNLOCK_SONG;
  };
  // Starts at 1 because each song is judged together with the one before it.
  for (size_t i = 1; i < listSongs.size(); ++i) {
    const SongPtr& song = listSongs[i];
    const bool needsAds =
        GameConfig::NUMBER_ADS_TO_UNLOCK_SONG > SaveStore::GetSongAdsWatched(gameMode, song->id);
    if (SongUI::IsOpen(*song, gameMode) || !needsAds || !hasFewStars(song) || !hasFewStars(listSongs[i - 1]))
      continue;
    auto notice = std::make_shared<Song>();
    notice->id = kNoticeId;
    noticeIndex_ = int(i);
    // The notice takes the place of the locked song: one at index 5 moves to row 6, and
    // GetCellView still numbers it 6.
    listSongs.insert(listSongs.begin() + noticeIndex_, notice);
    return;
  }
}

void ListSongController::ResetData() {
  chosenSong = nullptr;
  if (randomPlaySongUI_) DestroyNow(randomPlaySongUI_->Object());  // it plays as the mode before does
  listSongs.clear();
  scroller->Reload();
  scroller->ClearRecycled();
}

void ListSongController::LoadListSongWeek(int week) {
  selectedWeek_ = week;
  loadListSong(WEEK_SONGS, "", 0);
}
void ListSongController::LoadListSongMod(const std::string& modId) {
  selectedModId_ = modId;
  loadListSong(MOD_SONGS, "", 0);
}

void ListSongController::OnSearchSong(const std::string& text) {
  searchText_ = text;
  loadListSong(SEARCH_SONGS, "", 0);
}

// ---- Songs -------------------------------------------------------------------------------------------

int ListSongController::StarsOf(const SongPtr& song) {
  return song ? GameStatic::getHighScoreStar(song->id) : 0;
}

void ListSongController::unlockAllSong() {
  for (const SongPtr& song : LevelController::ins->listSong)
    SaveStore::SetSongUnlocked(GameMode::FreePlay, song->id, 1);
  loadListSong(ALL_SONGS, "", 0);
}
