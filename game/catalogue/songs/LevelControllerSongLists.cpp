/*
 * Builds the list of playable songs out of the whole catalogue. PrepareListSong orders, prices and
 * numbers listAllSongs, and UpdateListSong then picks from the source of the current mode and
 * drops what this version or mode can't show. The song index and week number kept in the class
 * refer to these lists, so a new catalogue has to restore them by id. The remaining methods
 * suggest songs or feed other sources in.
 */
#include <algorithm>

#include "engine/core/Log.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/EventDataMaster.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongLists.h"
#include "game/save/SaveStore.h"

void LevelController::PrepareListSong() {
  if (!songData) return UpdateListSong();
  listAllSongs = SongLists::InDisplayOrder(songData->listSong, GameConfig::LIST_MOD_ID_SORTED);
  if (GameConfig::IS_COIN_SYSTEM_ENABLED > 0)
    SongLists::SetUnlockPrices(listAllSongs,
                               {.songsBetween = GameConfig::NUM_SONG_BEFORE_SONG_MUST_UNLOCK_BY_COIN,
                                .first = GameConfig::NUM_COIN_UNLOCK_EACH_SONG,
                                .increase = GameConfig::NUM_COIN_INCREASE_FOR_EACH_SONG_NEED_UNLOCK,
                                .highest = GameConfig::MAX_COIN_NEED_TO_UNLOCK_SONG});
  SongLists::NumberWeeks(listAllSongs);
  UpdateListSong();
  const SongList newest = SongLists::Newest(listSong, GameConfig::NUM_SONGS_NEW_IN_LIST);
  // Song::IsNew compares with this date, so the last of the newest sets the bound; with none, only
  // a song dated from now on is new.
  NewSongCreatedDate = newest.empty() ? DateTime::Now() : newest.back()->CreatedDate();
  DebugLog::Log("Prepare list song done  new songs " + std::to_string(newest.size()));
}

// Places of songs and weeks are others in another catalogue.
void LevelController::PrepareListSong(Ref<SongData> data) {
  // Ids are taken down first, because the calls below replace both the list and the week numbers.
  const SongPtr song = GetCurrentSong();
  const auto week = std::ranges::find(weeksInfo, currentWeek, &WeekInfo::week);
  const std::string weekId = week == weeksInfo.end() ? "" : week->weekId;
  songData = data;
  PrepareListSong();
  // Has to come before GetWeekByWeekId, which searches the weeksInfo made here.
  BuildWeekRelationships();
  // A song that is gone gives a negative index, which becomes the first place.
  if (song) currentSongId = std::max(0, SongLists::IndexOf(listSong, song->id));
  // Events number weeks by their own order, so there the number stays.
  if (!weekId.empty() && gameMode != GameMode::EventMode) currentWeek = GetWeekByWeekId(weekId);
}

void LevelController::UpdateListSong() {
  SongList songs;
  const auto add = [&songs](const SongList& from, auto test) {
    for (const SongPtr& song : from)
      if (test(*song)) songs.push_back(song);
  };
  switch (Mode().songs) {
    case SongSource::Story: add(listAllSongs, [](const Song& song) { return !song.isFreePlayOnly; }); break;
    case SongSource::NoteUp:
      add(listAllSongs, [this](const Song& song) { return song.CanRiseIn(gameMode); });
      break;
    case SongSource::Event: {
      // Without an event the former listSong stays as it is.
      if (!eventService.currentEvent) return;
      int week = 0;
      for (const EventWeekData& eventWeek : eventService.currentEvent->eventWeeksData) {
        for (const SongPtr& song : listAllSongs) {
          if (song->weekId != eventWeek.weekId) continue;
          songs.push_back(std::make_shared<Song>(*song));  // its week counts only here
          songs.back()->week = week;
        }
        // Counts also for a week without songs: of event weeks A, B and C with B empty, C still
        // gets 2.
        ++week;
      }
      break;
    }
    case SongSource::CharacterTest:
      if (songDataCharacterTest) songs = songDataCharacterTest->listSong;
      break;
    case SongSource::LastList: return;
    case SongSource::Pages: songs = listSongsHtml5; break;
    case SongSource::All: songs = listAllSongs;
  }
  const int version = GameConfig::GAME_VERSION_INT();
  // Applies to every source that comes this far, the pages and the character test included.
  std::erase_if(songs, [&](const SongPtr& song) {
    return !SongLists::IsVisible(*song, version) || !song->IsGameModeAvailable(gameMode);
  });
  listSong = std::move(songs);
  // Each story can be begun, also that of a catalogue which has just come.
  if (IsStoryMode() && !listSong.empty()) SaveStore::SetWeekUnlocked(gameMode, listSong[0]->weekId, 1);
}

SongList LevelController::GetListSongRecommend(SongPtr current) const {
  if (!current) return {};
  const auto& hot = songData ? songData->listHotSongsID : std::vector<std::string>{};
  SongList songs = SongLists::Recommended(listSong, *current, GameConfig::NUM_SONGS_NEW_IN_LIST, hot);
  // The next song is taken out first, so that it leads the list without standing in it twice.
  if (const SongPtr next = GetNextSong()) {
    std::erase(songs, next);
    songs.insert(songs.begin(), next);
  }
  return songs;
}

bool LevelController::MakeListSongHtml5FromText(const std::string& text) {
  return SongLists::ReadPages(text, listSongsHtml5);
}

void LevelController::UpdateSongDataAds(Ref<SongData> data) {
  songDataAds = data;
  // Null is stored too, and so drops the former ads.
  if (!data) return;
  for (const SongPtr& song : data->listSong) song->songType = SongType::ADS;
}

void LevelController::ChangeListSongWeek(const std::string& text) {
  if (!songData || !SongLists::ReplaceWeek(listSong, songData->listSong, text))
    Log::Error("Can't change the songs of a week: " + text);
}
