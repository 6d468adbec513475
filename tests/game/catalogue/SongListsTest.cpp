/*
 * Checks how lists of songs are ordered, priced, numbered, replaced, searched and read from JSON.
 * Tests build short lists from pairs of id and week and compare the outcome as one line of ids,
 * which covers order and content at once. Only the search needs the game's fixture, as it depends
 * on the language in use.
 */
#include "game/catalogue/songs/SongLists.h"

#include "game/save/SettingController.h"
#include "tests/game/catalogue/LevelTest.h"

namespace {

std::string Ids(const SongList& songs) {
  std::string ids;
  for (const SongPtr& song : songs) ids += (ids.empty() ? "" : " ") + song->id;
  return ids;
}

SongList Songs(std::initializer_list<std::pair<const char*, const char*>> idsAndWeeks) {
  SongList songs;
  for (const auto& [id, week] : idsAndWeeks) songs.push_back(MakeSong(id, week));
  return songs;
}

}  // namespace

TEST(SongLists, NamedModsComeFirst) {
  const SongList songs = Songs({{"1", "a"}, {"2", "b"}, {"3", "c"}, {"4", "b"}});
  EXPECT_EQ(Ids(SongLists::InDisplayOrder(songs, "")), "1 2 3 4");
  // The named weeks come in the order given, each with its songs in their old order, then the
  // rest. "none" fits no song and is skipped.
  EXPECT_EQ(Ids(SongLists::InDisplayOrder(songs, "c,none,b")), "3 2 4 1");
}

TEST(SongLists, EachNthSongCostsCoins) {
  const auto prices = [](SongLists::CoinPrices prices) {
    SongList songs = Songs({{"0", ""}, {"1", ""}, {"2", ""}, {"3", ""}, {"4", ""}, {"5", ""}, {"6", ""}});
    SongLists::SetUnlockPrices(songs, prices);
    std::vector<int> all;
    for (const SongPtr& song : songs)
      all.push_back(song->unlockType == SongUnlockType::BY_COIN ? song->NumCoinUnlockRuntime : -1);
    return all;
  };
  // The numbers are the interval, the first price, the step and the limit, where 0 means no limit.
  // The first song stays free, song 3 costs 100 and song 6 costs 130. In the last case song 5
  // would cost 220 but stops at 200.
  EXPECT_EQ(prices({3, 100, 30, 0}), (std::vector{-1, -1, -1, 100, -1, -1, 130}));
  EXPECT_EQ(prices({3, 100, 30, 110}), (std::vector{-1, -1, -1, 100, -1, -1, 110}));
  EXPECT_EQ(prices({1, 100, 30, 200}), (std::vector{-1, 100, 130, 160, 190, 200, 200}));

  SongList songs = Songs({{"0", ""}});
  songs[0]->numCoinUnlock = 90;
  SongLists::SetUnlockPrices(songs, {});
  EXPECT_EQ(songs[0]->GetCoinUnlockPrice(), 90) << "what the catalogue says, unless the settings know better";
}

TEST(SongLists, AWeekInTwoPartsHasTwoNumbers) {
  SongList songs = Songs({{"1", "a"}, {"2", "a"}, {"3", "b"}, {"4", "a"}});
  // The number rises whenever the week differs from that of the song before, so a, a, b, a gives
  // 0, 0, 1, 2.
  SongLists::NumberWeeks(songs);
  EXPECT_EQ(songs[1]->week, 0);
  EXPECT_EQ(songs[2]->week, 1);
  EXPECT_EQ(songs[3]->week, 2);
}

TEST(SongLists, NewestFirst) {
  const SongList songs = {MakeSong("old", "", "2023-01-01"), MakeSong("new", "", "2024-05-01"),
                          MakeSong("undated"), MakeSong("new too", "", "2024-05-01")};
  // Songs of the same day keep their order, and one without a date comes last, so here it is cut
  // off.
  EXPECT_EQ(Ids(SongLists::Newest(songs, 3)), "new new too old");
  EXPECT_EQ(Ids(SongLists::Newest(songs, 0)), "");
}

TEST(SongLists, SongsOfAWeekAreReplacedInTheirPlace) {
  const SongList all = Songs({{"a1", "a"}, {"b1", "b"}, {"b2", "b"}, {"c1", "c"}, {"x", "x"}});
  // The text is a week, a colon and ids. For "b:x,gone,a1", x and a1 take the place of b1 and b2,
  // the unknown id is dropped, and songs that stand elsewhere in the list stay there too.
  const std::pair<const char*, const char*> cases[] = {
      {"b:x,gone,a1", "a1 x a1 c1 x"}, {"all:c1,a1", "c1 a1"}, {"nobody:x", ""}, {"no week", ""}};
  for (const auto& [text, expected] : cases) {
    SongList songs = all;
    // An empty expectation stands for a refusal, which must leave the list as it was.
    EXPECT_EQ(SongLists::ReplaceWeek(songs, all, text), *expected != 0) << text;
    EXPECT_EQ(Ids(songs), *expected ? expected : Ids(all)) << text;
  }
}

TEST(SongLists, PagesComeFromAnObjectOfRecords) {
  SongList pages = Songs({{"before", ""}});
  // An array isn't accepted, and the old entry is gone even though reading failed.
  EXPECT_FALSE(SongLists::ReadPages("[]", pages));
  EXPECT_EQ(Ids(pages), "");
  EXPECT_TRUE(SongLists::ReadPages(
      R"({"1": {"bannerId": "beats", "bannerText": "Beats", "fileUrl": "https://a.b/c", "isStreamming": true}})",
      pages));
  ASSERT_EQ(Ids(pages), "beats");
  EXPECT_EQ(pages[0]->songUrlCollection.GetAssetUrl(DifficultyMode::easy), "https://a.b/c");
  EXPECT_TRUE(pages[0]->isIncludeInBuild);
  EXPECT_EQ(pages[0]->gameType, GameType::Tunklet_HTML);
}

using SongListsTest = LevelTest;

TEST_F(SongListsTest, ASearchFindsNamesThenSingersThenIds) {
  SongList songs = Songs({{"1", "tide"}, {"tide", "x"}, {"3", "x"}, {"4", "x"}});
  songs[1]->songName = "Ebb";
  songs[2]->songName = "Night TIDE";
  // Song 3 matches by name whatever the case, song 1 by the "tide" it was made with, and the last
  // only by its id, as its name is now "Ebb".
  EXPECT_EQ(Ids(SongLists::Matching(songs, "Tide")), "3 1 tide");

  // As the player reads them.
  songs[0]->songName = "Marée";
  songs[3]->singer = "First Night";
  SettingController::CurrentLanguage = 3;  // French
  EXPECT_EQ(Ids(SongLists::Matching(songs, "marée")), "1");
  // The singer is stored in English and is found by the French translation.
  EXPECT_EQ(Ids(SongLists::Matching(songs, "première")), "4");
}
