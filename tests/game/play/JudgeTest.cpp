/*
 * Checks the judging rules with tables of numbers: how a distance from the line becomes a grade,
 * which notes a finger finds, when a note is lost and what hits earn. The cases for Judge pass
 * plain values to static functions, so they need no scene and no running game. Only the test of
 * SongRun keeps state between calls, and there the order of the calls is the point.
 */
#include "game/play/rules/Judge.h"

#include <gtest/gtest.h>

#include "game/catalogue/songs/DataTransaction.h"
#include "game/play/rules/SongRun.h"

using enum TouchGrade;

namespace {

// Notes that run down come from above, so a positive offset below is an early touch and a negative
// one a late touch.
constexpr float kLine = -2.9f;

TEST(Judge, GradesByTheDistanceFromTheLine) {
  const struct {
    float boxSpeed, offset;  // in shares of the area
    TouchGrade grade;
  } cases[] = {
      {6.25f, 0, PERFECT},     {6.25f, 0.5f, PERFECT}, {6.25f, -0.5f, PERFECT}, {6.25f, 0.51f, GOOD},
      {6.25f, -0.74f, GOOD},   {6.25f, 0.76f, COOL},   {6.25f, -0.89f, COOL},   {6.25f, 0.91f, BAD},
      {3.125f, 0.5f, PERFECT},  // slow notes have half the room
      {62.5f, 0.5f, PERFECT},   // and fast ones no more than twice
  };
  for (const auto& [boxSpeed, offset, grade] : cases) {
    const float area = Judge::TouchArea(boxSpeed, 6.25f);
    // Offsets are shares of the area, so the same limits hold at each speed: PERFECT up to 0.5
    // itself, GOOD to about 0.75, COOL to about 0.9, then BAD.
    EXPECT_EQ(Judge::Grade(kLine + offset * area, kLine, area), grade) << boxSpeed << " " << offset;
  }
  // Ten times the base speed gives 2 and not 10, or fast notes could be hit from far away.
  EXPECT_EQ(Judge::TouchArea(62.5f, 6.25f), 2);
}

TEST(Judge, FindsTheNoteUnderTheFinger) {
  const struct {
    Vec2 offset;   // of the finger from the note
    float length;  // that it is drawn
    bool on, near;
  } cases[] = {
      {{0.78f, 0}, 1.6f, true, true}, {{0.8f, 0}, 1.6f, false, true},  {{-1.1f, 0}, 1.6f, false, false},
      {{0, -0.8f}, 1.6f, true, true}, {{0, -1.4f}, 1.6f, false, true}, {{0, 1.6f}, 1.6f, false, false},
      {{0, 6.1f}, 7, true, true},     {{0, 6.3f}, 7, false, false},
  };
  for (const auto& [offset, length, on, near] : cases) {
    // The place is the middle of the head, and the rest trails behind it: length 7 reaches from
    // 0.8 below to 7 - 0.8 = 6.2 above, so 6.1 is on the note and 6.3 is not.
    const Judge::Body note{{-2.4f, 1}, length};
    EXPECT_EQ(Judge::IsOn(note.place + offset, note), on) << offset.x << " " << offset.y;
    EXPECT_EQ(Judge::IsNear(note.place + offset, note, 1), near) << offset.x << " " << offset.y;
  }
}

// However fast it runs: as long as a touch can find it, it is not missed.
TEST(Judge, ANoteIsMissedWhenNoTouchCanFindItAnyMore) {
  for (const float area : {0.5f, 1.f, 2.f}) {
    for (const float length : {1.6f, 7.f}) {
      for (float y = kLine + 1; y > kLine - 15; y -= 0.01f) {
        const Judge::Body note{{0, y}, length};
        // This runs one way only: a note may be neither found nor passed, as a short one is at 2
        // below the line with an area of 1.
        EXPECT_FALSE(Judge::IsPassed(note, kLine, area) && Judge::IsNear({0, kLine}, note, area)) << y;
      }
    }
  }
  // The border is 2.3: half a head, 0.8, and a reach of 1.5 at an area of 1.
  EXPECT_FALSE(Judge::IsPassed({{0, kLine - 2.29f}, 1.6f}, kLine, 1));
  EXPECT_TRUE(Judge::IsPassed({{0, kLine - 2.31f}, 1.6f}, kLine, 1));
}

TEST(Judge, Points) {
  using enum DifficultyMode;
  EXPECT_EQ(Judge::PointsOfTap(Judge::Bonus(PERFECT, 1), easy, 1), 4);
  EXPECT_EQ(Judge::PointsOfTap(Judge::Bonus(PERFECT, 10), hell, 1), 16) << "each hit in a row counts more";
  EXPECT_EQ(Judge::PointsOfTap(Judge::Bonus(GOOD, 10), hard, 1.3f), 6);
  EXPECT_EQ(Judge::PointsOfTap(Judge::Bonus(COOL, 10), easy, 1), 2);
  EXPECT_EQ(Judge::PointsOfTap(Judge::Bonus(BAD, 10), easy, 1), 1);
  EXPECT_EQ(Judge::PointsOfHold(0, 3, hard), 5);
  EXPECT_EQ(Judge::PointsOfHold(1.7f, 3, hard), 7);
  const int healths[] = {1, 1, 2, 2, 3, 3, 3};
  // Lengths end just short of each multiple of 1.6: 1.58 and 3.18 give 1, 4.78 and 6.38 give 2,
  // and from 7.98 on it stays at 3.
  for (int i = 0; i < 7; ++i) EXPECT_EQ(Judge::HealthOfHold(1.6f * (i + 0.99f)), healths[i]) << i;
}

TEST(Judge, AccuracyAndRatings) {
  const struct {
    Hits hits;
    int passed;
    float accuracy;
    int top;
    const char* combo;
  } cases[] = {
      {{}, 0, 100, 1, "?"},
      {{2, 1, 0, 0, 1}, 4, 68.75f, 37, "SDCB"},
      {{53, 0, 0, 0, 47}, 100, 52.99f, 67, "Clear"},  // single precision
      {{1, 0, 0, 0, 0}, 3, 100, 1, "SFC"},
      {{0, 0, 8, 2, 0}, 10, 45, 99, "FC"},
      {{9, 1, 0, 0, 0}, 10, 97.5f, 1, "GFC"},
      {{0, 0, 0, 0, 10}, 10, 0, 99, "Clear"},
      {{0, 0, 0, 0, 9}, 10, 0, 99, "SDCB"},
  };
  for (const auto& [hits, passed, accuracy, top, combo] : cases) {
    // A GOOD is worth 75 and a miss 0: (2 * 100 + 75) / 4 = 68.75. The comparison is exact, so
    // other arithmetic may turn 52.99 into 53 and fail.
    EXPECT_EQ(Judge::Accuracy(hits), accuracy);
    EXPECT_EQ(Judge::TopPercent(hits, passed), top) << accuracy;
    // Nine misses are still "SDCB", the tenth makes it "Clear"; without any judged note it is "?".
    EXPECT_EQ(Judge::ComboRating(hits), combo) << accuracy;
  }
  using enum RatingLevel;
  const std::pair<int, RatingLevel> ratings[] = {{49, Bad},       {50, Good},    {69, Good},
                                                 {70, Great},     {89, Great},   {90, Excellent},
                                                 {99, Excellent}, {100, Perfect}};
  for (const auto& [percent, rating] : ratings) EXPECT_EQ(Judge::RatingOfWin(percent, "GFC"), rating);
  EXPECT_EQ(Judge::RatingOfWin(100, "SFC"), PerfectGold);
}

// Notes that run down, notes that run up, and those of two players: a note at 0 and where a touch finds it.
TEST(Judge, EachSideIsJudgedAlongItsWay) {
  constexpr float kHalf = 0.8f, kReach = 1.5f, kLong = 6, kTail = kLong - kHalf;
  using enum Judge::Late;
  // Offsets are of the finger from the note. For notes that run down the late side is the high
  // one, for notes that run up the low one. Both adds half a head to the late side of a tap, 1.5 +
  // 0.8 = 2.3, which is just where the note counts as passed.
  const struct {
    const char* what;
    bool isUpward;
    Judge::Late late;
    float length, onLow, onHigh, nearLow, nearHigh;
  } cases[] = {
      {"down", false, Longer, 1.6f, -kHalf, kHalf, -kReach, kReach},
      {"down, to hold", false, Longer, kLong, -kHalf, kTail, -kReach, kTail},
      {"lower player", false, Both, 1.6f, -kHalf, kHalf, -kReach, kReach + kHalf},
      {"lower player, to hold", false, Both, kLong, -kHalf, kTail, -kReach, kTail},
      {"up", true, Longer, 1.6f, -kHalf, kHalf, -kReach, kReach},
      {"up, to hold", true, Longer, kLong, -kTail, kHalf, -kTail, kReach},
      {"upper player", true, Both, 1.6f, -kHalf, kHalf, -kReach - kHalf, kReach},
  };
  for (const auto& [what, isUpward, late, length, onLow, onHigh, nearLow, nearHigh] : cases) {
    SCOPED_TRACE(what);
    const Judge::Body note{{}, length, isUpward};
    const auto isNear = [&](float y) { return Judge::IsNear({0, y}, note, 1, late, length > 1.6f); };
    // Each border is tried from both sides, 0.01 within and 0.01 beyond, so a range that is too
    // wide fails as well.
    for (const float inside : {0.01f, -0.01f}) {
      EXPECT_EQ(Judge::IsOn({0, onLow + inside}, note), inside > 0);
      EXPECT_EQ(Judge::IsOn({0, onHigh - inside}, note), inside > 0);
      EXPECT_EQ(isNear(nearLow + inside), inside > 0);
      EXPECT_EQ(isNear(nearHigh - inside), inside > 0);
    }
    // The line is put behind the note, against its way. A length of 6 has its tail at 5.2 and is
    // passed at 6.7, but it has left at 6 already.
    const float way = isUpward ? 1 : -1, tail = std::max(kHalf, length - kHalf);
    EXPECT_FALSE(Judge::IsPassed(note, -way * (tail + kReach - 0.01f), 1));
    EXPECT_TRUE(Judge::IsPassed(note, -way * (tail + kReach + 0.01f), 1));
    EXPECT_FALSE(Judge::HasLeft(note, -way * (length - 0.01f)));
    EXPECT_TRUE(Judge::HasLeft(note, -way * (length + 0.01f)));
  }
}

TEST(SongRun, OnlyATurnWithoutAMissIsCelebrated) {
  SongRun run;
  const auto judge = [&run](int turn, bool isHit) {
    run.turn = turn;
    isHit ? run.Hit(TouchGrade::GOOD) : run.Miss();
  };
  judge(1, true);
  judge(1, true);
  judge(2, false);  // before the last note of the first turn has left the screen
  run.CountInTurn(1, true);
  // The miss of turn 2 is already recorded, yet turn 1 still yields its 2 notes. Turn 2 yields 0
  // although its later note was hit.
  EXPECT_EQ(run.CountInTurn(1, true), 2);
  run.CountInTurn(2, false);
  judge(2, true);
  EXPECT_EQ(run.CountInTurn(2, true), 0);
}

}  // namespace
