/*
 * Sorts, searches, prices and picks songs for the lists the game shows. The lists hold shared
 * pointers, so a function that returns a new list still hands out the same songs. SetUnlockPrices
 * and NumberWeeks write into the songs themselves and go by their place in the list, so the order
 * has to be settled before they run. ReplaceWeek changes the list it is given, and ReadPages makes
 * new songs from JSON.
 */
#include "game/catalogue/songs/SongLists.h"

#include <algorithm>
#include <set>

#include "engine/core/Split.h"
#include "engine/core/Unicode.h"
#include "engine/storage/JsonFields.h"
#include "game/basis/RandomUtil.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/Html5GameData.h"
#include "game/catalogue/songs/SingerName.h"

namespace {

void Append(SongList& songs, const SongList& more) { songs.insert(songs.end(), more.begin(), more.end()); }

// Compares pointers, not ids: two objects with the same id count as different songs.
bool Contains(const SongList& songs, const SongPtr& song) {
  return std::find(songs.begin(), songs.end(), song) != songs.end();
}

}  // namespace

SongList SongLists::InDisplayOrder(const SongList& catalogue, const std::string& sortedIds) {
  if (sortedIds.empty()) return catalogue;
  SongList ordered;
  // The order of the ids decides, and within one id that of the catalogue. With songs a1, b1, c1,
  // a2 of mods or weeks a, b and c, "b,a" gives b1, a1, a2, c1.
  for (const std::string& id : Split(sortedIds, ","))
    Append(ordered, Where(catalogue, [&](const SongPtr& song) { return song->ModOrWeekId() == id; }));
  const std::set<SongPtr> listed(ordered.begin(), ordered.end());
  // Songs whose id isn't named go to the end, so an incomplete list of ids loses none.
  Append(ordered, Where(catalogue, [&](const SongPtr& song) { return !listed.contains(song); }));
  return ordered;
}

void SongLists::SetUnlockPrices(SongList& songs, const CoinPrices& prices) {
  const int64_t between = prices.songsBetween;
  if (between <= 0) {  // the catalogue says what each one costs
    for (const SongPtr& song : songs) song->NumCoinUnlockRuntime = song->numCoinUnlock;
    return;
  }
  // Prices are reckoned in 64 bits, and this ceiling keeps a steep increase from passing what an
  // int can hold. A ceiling below 1 counts as none given.
  const int64_t highest = prices.highest < 1 ? 99999999 : prices.highest;
  // Starts at 1: the first song keeps its unlock type and price.
  for (int64_t i = 1; i < int64_t(songs.size()); ++i) {
    const bool costsCoins = i % between == 0;
    // With songsBetween 5, first 100 and increase 50, song 5 costs 100, song 10 costs 150 and song
    // 15 costs 200. For the songs between them the result is not used.
    const int64_t price = prices.first + (i - between) * prices.increase / between;
    songs[i]->unlockType = costsCoins ? SongUnlockType::BY_COIN : SongUnlockType::BY_ADS;
    songs[i]->NumCoinUnlockRuntime = costsCoins ? int(std::min(price, highest)) : -1;
  }
}

void SongLists::NumberWeeks(SongList& songs) {
  int week = -1;
  std::string weekId;
  for (const SongPtr& song : songs) {
    // Only neighbours are compared, so songs of one week must stand together. Weeks a, a, b, a are
    // numbered 0, 0, 1, 2.
    if (song->weekId != weekId) ++week;
    weekId = song->weekId;
    song->week = week;
  }
}

bool SongLists::IsVisible(const Song& song, int gameVersion) {
  // Both ends of the version range are included.
  return song.isShow && song.minEngineVersion <= gameVersion && gameVersion <= song.maxEngineVersion;
}

SongList SongLists::Newest(const SongList& songs, int count) {
  std::vector<std::pair<DateTime, SongPtr>> dated;
  for (const SongPtr& song : songs) dated.emplace_back(song->CreatedDate(), song);
  // Stable, so songs of the same date keep the order they came in.
  std::stable_sort(dated.begin(), dated.end(),
                   [](const auto& a, const auto& b) { return a.first > b.first; });
  // A count below 0 gives an empty list, and one above the size gives all songs.
  dated.resize(std::clamp(count, 0, int(dated.size())));
  SongList newest;
  for (const auto& [date, song] : dated) newest.push_back(song);
  return newest;
}

SongList SongLists::NewestByMod(const SongList& songs, int count) {
  const SongList newest = Newest(songs, count);
  const std::set<SongPtr> chosen(newest.begin(), newest.end());
  std::set<std::string> mods;
  SongList grouped;
  for (const SongPtr& first : newest) {
    const std::string mod = first->ModOrWeekId();
    // The newest song of a mod sets the place of the whole mod; its further songs are skipped
    // here, as they were added with the first.
    if (!mods.insert(mod).second) continue;
    // Walks through `songs` rather than `newest`, so within a mod the given order holds, not that
    // of the dates.
    Append(grouped, Where(songs, [&](const SongPtr& song) {
             return chosen.contains(song) && song->ModOrWeekId() == mod;
           }));
  }
  return grouped;
}

SongList SongLists::Matching(const SongList& songs, const std::string& text) {
  // Both the text sought and the names go through this, so case and Vietnamese accents make no
  // difference.
  const auto plain = [](const std::string& name) {
    return ToLower(TextUtil::RemoveVietnameseDiacritics(name));
  };
  const std::string wanted = plain(text);
  SongList found;
  std::set<SongPtr> listed;
  // Each call adds what the ones before it missed, so matches by title come first, then by singer,
  // then by id. An empty text matches every title and gives all songs in their order.
  const auto add = [&](auto nameOf) {
    for (const SongPtr& song : songs)
      if (plain(nameOf(*song)).find(wanted) != std::string::npos && listed.insert(song).second)
        found.push_back(song);
  };
  add([](const Song& song) { return song.songName; });
  // The line break keeps a search from matching the end of one name joined to the start of the
  // other.
  add([](const Song& song) { return song.singer + "\n" + SingerName(song); });  // and as the player reads it
  add([](const Song& song) { return song.id; });
  return found;
}

int SongLists::IndexOf(const SongList& songs, const std::string& id) {
  // The first song with the id wins if there are several.
  const auto at =
      std::find_if(songs.begin(), songs.end(), [&](const SongPtr& song) { return song->id == id; });
  return at == songs.end() ? -1 : int(at - songs.begin());
}

SongPtr SongLists::Find(const SongList& songs, const std::string& id) {
  const int index = IndexOf(songs, id);
  return index < 0 ? nullptr : songs[index];
}

SongList SongLists::Recommended(const SongList& songs, const Song& current, int newCount,
                                const std::vector<std::string>& hotIds) {
  constexpr int kOfEachKind = 3, kEnough = 10;
  // All other songs of the week are taken, so a long week can pass kEnough by itself.
  SongList all = Where(
      songs, [&](const SongPtr& song) { return song->weekId == current.weekId && song->id != current.id; });
  Append(all, RandomUtil::TakeRandom(Newest(songs, newCount), kOfEachKind));
  const auto isHot = [&](const SongPtr& song) {
    return song->id != current.id && std::find(hotIds.begin(), hotIds.end(), song->id) != hotIds.end();
  };
  Append(all, RandomUtil::TakeRandom(Where(songs, isHot), kOfEachKind));
  const auto isLeft = [&](const SongPtr& song) { return song->id != current.id && !Contains(all, song); };
  // Fills up to ten: with 7 songs so far, 3 more are asked for. The number is zero or negative
  // when there are enough already.
  Append(all, RandomUtil::TakeRandom(Where(songs, isLeft), kEnough - int(all.size())));
  return all;
}

bool SongLists::ReadPages(const std::string& text, SongList& pages) {
  // Cleared before parsing, so a text that is no JSON object leaves an empty list along with the
  // false.
  pages.clear();
  const Json list = Json::Parse(text);
  if (!list.IsObject()) return false;
  for (const JsonMember& member : list.Members()) {
    Html5GameData page;
    FromJson(member.value, page);
    auto song = std::make_shared<Song>();
    song->id = song->weekId = song->modId = page.bannerId;
    song->songName = song->singer = page.bannerText;
    song->gameType = GameType::Tunklet_HTML;
    // The single address goes to normal, which the other difficulties fall back on. The index
    // relies on songUrls having its entries in the order of DifficultyMode.
    song->songUrlCollection.songUrls[int(DifficultyMode::normal)].assetUrl = page.fileUrl;
    song->backgroundAssetUrl = page.bannerUrl;
    song->isIncludeInBuild = page.isStreamming;
    song->createdDate = page.createdDate;
    pages.push_back(song);
  }
  return true;
}

bool SongLists::ReplaceWeek(SongList& songs, const SongList& catalogue, const std::string& text) {
  const size_t colon = text.find(':');
  // The text has the form "week:id,id". On each false the list is left as it was.
  if (colon == std::string::npos) return false;
  const std::string weekId = text.substr(0, colon);
  SongList chosen;
  for (const std::string& id : Split(text.substr(colon + 1), ","))
    if (const SongPtr song = Find(catalogue, id)) chosen.push_back(song);
  if (weekId == "all") {
    songs = chosen;
    return true;
  }
  const auto isOfWeek = [&](const SongPtr& song) { return song->weekId == weekId; };
  const auto first = std::find_if(songs.begin(), songs.end(), isOfWeek);
  if (first == songs.end()) return false;
  // Kept as a number because erasing makes the iterator invalid. No song before it is of this
  // week, so the number still fits afterwards: a1, b1, a2, b2 with "b:x,y" has place 1, shrinks to
  // a1, a2 and becomes a1, x, y, a2.
  const auto place = first - songs.begin();
  std::erase_if(songs, isOfWeek);
  songs.insert(songs.begin() + place, chosen.begin(), chosen.end());
  return true;
}
