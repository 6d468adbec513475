/*
 * Checks what a song is worth, how accuracy turns that into points, how the list of best songs
 * fills up and is weighed, and which song is the favourite.
 */
#include "game/online/PlayerPPStore.h"

#include "game/basis/GameConfig.h"
#include "game/online/PlayCounts.h"
#include "tests/game/GameTest.h"

using PlayerPPStoreTest = GameTest;

TEST_F(PlayerPPStoreTest, LongFastAndDenseSongsAreWorthMore) {
  const struct {
    float seconds, speed, gap;
    int bonus, worth;
  } cases[] = {{120, 1.5f, 0.5f, 0, 85}, {150, 1.5f, 0.25f, 2, 130}, {120, 1.5f, 0, 0, 0}};
  for (const auto& [seconds, speed, gap, bonus, worth] : cases)
    EXPECT_EQ(PlayerPPStore::CalculateMaxPP(seconds, speed, 3, gap, bonus), worth) << seconds << " " << gap;
}

TEST_F(PlayerPPStoreTest, AccuracyDecides) {
  EXPECT_EQ(PlayerPPStore::CalculatePP(95, 200), 190);
  // 95.01 percent of 200 is 190.02, and a fraction of a point rounds up, here to 191.
  EXPECT_EQ(PlayerPPStore::CalculatePP(95.01f, 200), 191);
  EXPECT_EQ(PlayerPPStore::CalculatePP(98.01f, 201), 198) << "197.0001";
  EXPECT_EQ(PlayerPPStore::CalculatePP(0, 200), 0);
}

TEST_F(PlayerPPStoreTest, OnlyTheBestSongsCount) {
  EXPECT_FALSE(PlayerPPStore::UpdateTopList("a", 0));
  EXPECT_TRUE(PlayerPPStore::UpdateTopList("a", 300));
  EXPECT_TRUE(PlayerPPStore::UpdateTopList("b", 400));
  EXPECT_TRUE(PlayerPPStore::UpdateTopList("c", 250));
  EXPECT_FALSE(PlayerPPStore::UpdateTopList("c", 250));
  EXPECT_TRUE(PlayerPPStore::UpdateTopList("c", 500));
  // The order is now c, b, a, since 500 replaced c's earlier 250: 384 is 0.96 of 400, and 276 is
  // 0.92 of 300.
  EXPECT_EQ(PlayerPPStore::GetWeightedTotalPP(), 500 + 384 + 276);

  // These 22 songs and the three above fill the list of 25. After that a tie with the lowest is
  // refused, while 121 pushes one out and lands fourth.
  for (int i = 3; i < 25; ++i) EXPECT_TRUE(PlayerPPStore::UpdateTopList("s" + std::to_string(i), 120));
  EXPECT_FALSE(PlayerPPStore::UpdateTopList("new", 120));
  EXPECT_TRUE(PlayerPPStore::UpdateTopList("new", 121));
  const auto top = PlayerPPStore::LoadTopList().listPlayerPP;
  ASSERT_EQ(top.size(), 25u);
  EXPECT_EQ(top[3].songId, "new");

  GameConfig::PP_RANKING_TABLE_KEY = "next season";
  EXPECT_TRUE(PlayerPPStore::LoadTopList().listPlayerPP.empty());
}

TEST_F(PlayerPPStoreTest, TheFavouriteIsTheFirstOfThosePlayedMost) {
  EXPECT_EQ(PlayCounts::GetSongPlayMost().songId, "");
  // b and c tie at two plays; c got there sooner, but b was first played earlier and wins.
  for (const char* song : {"a", "b", "c", "c", "b"}) PlayCounts::CountTimePlaySong(song);
  EXPECT_EQ(PlayCounts::GetSongPlayMost().songId, "b");
  EXPECT_EQ(PlayCounts::GetSongPlayMost().pp, 2);
}
