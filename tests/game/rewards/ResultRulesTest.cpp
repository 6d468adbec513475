/*
 * Checks the rules behind the result scene without loading it: which buttons stand there, how many
 * ads a song still needs, how scores and ranks are written and which coin rate the pointer picks.
 * Most of them turn plain values into a result; the count of ads also reads GameConfig and
 * SaveStore.
 */
#include "game/rewards/ResultRules.h"

#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

using ResultRulesTest = GameTest;
using ResultRules::Situation;

// Joins the names of the visible buttons in a fixed order, each with a space after it. Expected
// strings have to keep that order and the last space.
static std::string Names(const ResultRules::Buttons& buttons) {
  std::string names;
  const std::pair<bool, const char*> all[] = {{buttons.home, "home "},
                                              {buttons.replay, "replay "},
                                              {buttons.practice, "practice "},
                                              {buttons.unlockAndReplay, "ad:replay "},
                                              {buttons.next, "next "},
                                              {buttons.unlockNextByAds, "ad:next "},
                                              {buttons.unlockNextByCoins, "coins:next "}};
  for (const auto& [isShown, name] : all)
    if (isShown) names += name;
  return names;
}

TEST_F(ResultRulesTest, WhichWaysAreOpen) {
  using enum GameMode;
  // Fields left out keep their defaults: a song that was won, with practice and coins at hand and
  // nothing locked. Each case names just what differs from that.
  const struct {
    Situation now;
    const char* buttons;
  } cases[] = {
      {{.mode = FreePlay}, "home replay next "},
      {{.mode = FreePlay, .isWin = false}, "home replay practice "},
      {{.mode = FreePlay, .isWin = false, .isTherePractice = false}, "home replay "},
      {{.mode = FreePlay, .isCustomSong = true}, "home replay "},
      {{.mode = FreePlay, .isWin = false, .isSongLocked = true}, "home practice ad:replay "},
      {{.mode = FreePlay, .isNextLocked = true, .nextUnlockType = SongUnlockType::ALL},
       "home replay ad:next coins:next "},
      {{.mode = FreePlay, .isNextLocked = true, .nextUnlockType = SongUnlockType::BY_COIN},
       "home replay coins:next "},
      {{.mode = FreePlay,
        .isNextLocked = true,
        .nextUnlockType = SongUnlockType::ALL,
        .areThereCoins = false},
       "home replay ad:next "},
      {{.mode = TilesHopFreePlay, .isWin = false}, "home replay "},
      {{.mode = PracticeFreePlay, .isWin = false, .isSongLocked = true}, "home replay next "},
      {{.mode = StoryMode}, "next "},
      {{.mode = StoryMode, .isWin = false}, "home replay practice "},
      {{.mode = EventMode, .isWin = false}, "home replay "},
  };
  for (const auto& c : cases)
    EXPECT_EQ(Names(ButtonsFor(c.now)), c.buttons) << NameOf(c.now.mode) << (c.now.isWin ? " won" : " lost");
}

TEST_F(ResultRulesTest, AdsCountTowardsASong) {
  GameConfig::NUMBER_ADS_TO_UNLOCK_SONG = 3;
  Song song;
  // The song isn't online, so the general number applies: 3 - 1 = 2. Online its own price counts,
  // 2 - 1 = 1, and an unlocked song needs none whatever was watched.
  song.id = "s";
  SaveStore::SetSongAdsWatched(GameMode::FreePlay, "s", 1);
  EXPECT_EQ(ResultRules::AdsStillNeeded(song, GameMode::FreePlay), 2);
  song.IsOnline = true;
  song.costAds = 2;
  EXPECT_EQ(ResultRules::AdsStillNeeded(song, GameMode::FreePlay), 1);
  song.unlock = true;
  EXPECT_EQ(ResultRules::AdsStillNeeded(song, GameMode::FreePlay), 0);
}

TEST_F(ResultRulesTest, ScoresHaveTenDigits) {
  // Four digits leave six zeros to fill in. With ten digits there is nothing to fill, and the
  // colour tags stay behind empty.
  EXPECT_EQ(ResultRules::PaddedScore(1234), "<color=#0A09AB>000000</color>1234");
  EXPECT_EQ(ResultRules::PaddedScore(2000000000), "<color=#0A09AB></color>2000000000");
}

TEST_F(ResultRulesTest, OnlyGoodRanksAreTold) {
  DataTransaction result;
  // Holds result by reference, so the hit added below reaches the later calls.
  const auto lines = [&](int topPercent, bool isPractice = false) {
    result.topPercent = topPercent;
    return ResultRules::ResultLines(result, isPractice, false, false);
  };
  EXPECT_EQ(lines(1).size(), 8u) << "of nobody who hasn't sung";
  // From one hit on a rank may be told, up to 90 percent: it is the ninth line. In practice the
  // heading makes nine, and a rank on top of it would make ten.
  result.hits.coolCount = 1;
  EXPECT_EQ(lines(91).size(), 8u);
  EXPECT_EQ(lines(90).size(), 9u);
  EXPECT_EQ(lines(90).back(), "\n<color=#4BCEFF>Top 90% player</color>");
  EXPECT_EQ(lines(1, true).size(), 9u);
  EXPECT_EQ(lines(1, true).front(), "PRACTICE MODE\n");
}

TEST_F(ResultRulesTest, ThePointerChoosesTheRate) {
  const std::vector<float> rates = {1.5f, 2, 3};
  // The rates share the range from 0 to 1 equally: 0.5 * 3 = 1.5 falls on index 1. At the far end
  // 1 * 3 would point past the list, so the last rate has to hold there. Without rates the answer
  // is 0.
  EXPECT_EQ(ResultRules::BoostRate(rates, 0), 1.5f);
  EXPECT_EQ(ResultRules::BoostRate(rates, 0.5f), 2);
  EXPECT_EQ(ResultRules::BoostRate(rates, 1), 3);
  EXPECT_EQ(ResultRules::BoostRate({}, 0.5f), 0);
}
