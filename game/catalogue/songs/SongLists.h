#pragma once
// How the song catalogue becomes the lists that menus show: rules over plain songs.

#include <algorithm>
#include <iterator>
#include <string>
#include <vector>

#include "game/catalogue/songs/Song.h"

namespace SongLists {

template <class Test>
SongList Where(const SongList& songs, Test test) {
  SongList found;
  std::copy_if(songs.begin(), songs.end(), std::back_inserter(found), test);
  return found;
}

// Mods and weeks that `sortedIds` names ("b,a") come first, in that order.
SongList InDisplayOrder(const SongList& catalogue, const std::string& sortedIds);

// Every so many songs one costs coins, later ones more, and those between cost an ad. The first stays as it
// is.
struct CoinPrices {
  int songsBetween = 0;  // 0: everything stays as it is
  int first = 0;
  int increase = 0;
  int highest = 0;  // 0: no limit
};
void SetUnlockPrices(SongList& songs, const CoinPrices& prices);

// From 0 on, and one more wherever the week id changes.
void NumberWeeks(SongList& songs);

bool IsVisible(const Song& song, int gameVersion);
// Newest first, at most `count`.
SongList Newest(const SongList& songs, int count);
// The same, but those of a mod stand together, in the order of `songs`.
SongList NewestByMod(const SongList& songs, int count);
// Whose name has the text in it, with or without accents; then those of such singers, then of such ids.
SongList Matching(const SongList& songs, const std::string& text);
SongPtr Find(const SongList& songs, const std::string& id);
int IndexOf(const SongList& songs, const std::string& id);  // -1: none

// What to play after a song: the rest of its week, some new and some hot ones, then any, up to ten or so. A
// song may come twice.
SongList Recommended(const SongList& songs, const Song& current, int newCount,
                     const std::vector<std::string>& hotIds);

// Loop toys on web pages, from the JSON text that lists them. False if it is no such list.
bool ReadPages(const std::string& text, SongList& pages);

// "week:song,song" puts these songs of the catalogue in the place of a week, "all:song,song" in that of the
// whole list. False, and nothing changes, if the text names no week of the list.
bool ReplaceWeek(SongList& songs, const SongList& catalogue, const std::string& text);

}  // namespace SongLists
