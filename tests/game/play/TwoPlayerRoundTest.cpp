/*
 * Checks the rules of a round for two: how uneven charts are weighed, how hits turn into score,
 * and how the balance and the outcome follow from both players. ChartNoteTotals gives the
 * multipliers, PlayStatistics applies one to its player's hits, and TwoPlayerRound compares two
 * such players.
 */
#include "game/play/rules/TwoPlayerRound.h"

#include "engine/scene/SceneObject.h"
#include "game/play/song/LevelData.h"
#include "tests/game/GameTest.h"

using enum TouchGrade;
using TwoPlayerRoundTest = GameTest;

TEST_F(TwoPlayerRoundTest, UnevenChartsAreMadeEven) {
  const auto totalsOf = [](std::initializer_list<std::pair<bool, float>> notes) {
    auto* chart = SceneObject::Make("Chart")->Add<LevelData>();
    for (const auto& [isPlayers, length] : notes) {
      chart->boxes.push_back(std::make_shared<BoxBaseData>());
      chart->boxes.back()->mustHitSection = isPlayers;
      chart->boxes.back()->length = length;
    }
    return ChartNoteTotals::Of(*chart);
  };
  // At 6.25 units a second, a hold of one second is worth four taps, and the shortest one.
  const ChartNoteTotals totals = totalsOf({{true, 0}, {true, 1}, {false, 0.1f}});
  EXPECT_EQ(totals.playerUnits, 5);
  EXPECT_EQ(totals.opponentUnits, 1);
  // A side's multiplier is twice the other side's share of the units, to two decimals: 2 * 1 / 6 =
  // 0.33 and 2 * 5 / 6 = 1.67. Alone, a side gets 0.
  EXPECT_EQ(totals.playerMultiplier, 0.33f);
  EXPECT_EQ(totals.opponentMultiplier, 1.67f);
  EXPECT_EQ(totalsOf({{true, 0}}).playerMultiplier, 0);
  EXPECT_EQ(totalsOf({{true, 0}, {false, 0}}).opponentMultiplier, 1);
}

TEST_F(TwoPlayerRoundTest, HitsAndMisses) {
  PlayStatistics player(1, 10, 10, nullptr, 1.5f);
  // Rounding is done per hit: COOL and BAD add 1.5 each, which becomes 2, so 9 goes to 11 and 13.
  const std::pair<TouchGrade, int> hits[] = {{PERFECT, 6}, {GOOD, 9}, {COOL, 11}, {BAD, 13}, {PERFECT, 25}};
  for (const auto& [grade, score] : hits) {
    player.RegisterHit(1, grade);
    EXPECT_EQ(player.score, score) << NameOf(grade);  // halves go to the even number
  }
  player.RegisterMiss();
  EXPECT_EQ(player.combo, 0);
  EXPECT_EQ(player.hitCount, 4);
  EXPECT_EQ(player.GetBaseScore(), 9);
  EXPECT_EQ(player.GetHitPercent(), 40);
}

TEST_F(TwoPlayerRoundTest, TheBarLeansToWhoPlaysBetter) {
  TwoPlayerRound round{{1, 20, 10, nullptr, 1}, {2, 20, 10, nullptr, 1}};
  EXPECT_EQ(round.GetBalance(), 0.5f);
  round.firstPlayer.RegisterHit(1, PERFECT);
  EXPECT_EQ(round.GetBalance(), 0.65f);  // (50 + 10 + 15) / (100 + 15)
  round.DecideResult();
  EXPECT_EQ(round.result, TwoPlayerOutcome::FirstPlayerWin);
  round.secondPlayer.RegisterHit(10, PERFECT);
  // The bar is at 0, yet the round is a draw: DecideResult doesn't go by the bar, and it replaces
  // the former result.
  EXPECT_EQ(round.GetBalance(), 0) << "never below";
  round.DecideResult();
  EXPECT_EQ(round.result, TwoPlayerOutcome::Draw);
}
