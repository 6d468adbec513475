/*
 * Plays short charts with touches and keys at chosen moments and checks grades, score, combo and
 * what is still held. Play takes notes as lane, second and, for a hold, its length in seconds;
 * StepTo runs the song up to a moment, and Touch, Tap or Input::FeedKey bring the input, which is
 * judged in the next frame. Judged then sums up the counters as text. These add up within a game,
 * so tests that go through several cases call TearDown and SetUp, in this order, to begin the next
 * one afresh.
 */
#include "game/rewards/boosts/BoostEffectState.h"
#include "tests/game/play/HumanPlayer.h"
#include "tests/game/play/PlayTest.h"

using enum TouchPhase;

namespace {

class TouchTest : public PlayTest {
 protected:
  // What the player has got so far, such as "PERFECT GOOD miss", in the order of the counters.
  std::string Judged() const {
    const std::pair<const char*, int> counts[] = {{"PERFECT", game->run.hits.perfectCount},
                                                  {"GOOD", game->run.hits.goodCount},
                                                  {"COOL", game->run.hits.coolCount},
                                                  {"BAD", game->run.hits.badCount},
                                                  {"miss", game->run.hits.missCount}};
    std::string text;
    for (const auto& [name, count] : counts)
      for (int i = 0; i < count; ++i) text += (text.empty() ? "" : " ") + std::string(name);
    return text;
  }
};

// The handler notes the height at the moment of judging. It must match the clock after the Step,
// so the note has moved on before the touch is judged: at about 0.97 s it is (1 - 0.97) * 6.25, or
// some 0.2 units, above the line.
TEST_F(TouchTest, ATouchIsJudgedWhereTheNoteIsInItsFrame) {
  float height = 0;
  game->onTouchBox.Add([&](Ref<BoxBase> note) { height = note->boxPosition().y; });
  Play({{2, 1}});
  StepTo(0.95f);
  Touch(0, Began, 2);
  Step();
  EXPECT_NEAR(height, kLine + (1 - game->clock.Position()) * 6.25f, 0.001f);
  EXPECT_EQ(Judged(), "PERFECT");
  EXPECT_EQ(game->run.score, 4);
  Step(3);
  EXPECT_EQ(Judged(), "PERFECT") << "it is touched once only";
}

// The note is due at 1 s, so the times are offsets from it: 0.1 s early is GOOD, 0.12 s late COOL,
// 0.2 s late BAD, and 0.3 s early a miss. At -0.45 s the note is 1.45 s away and not yet there,
// and a tap with nothing in sight costs nothing.
TEST_F(TouchTest, GradesAndWrongTaps) {
  const struct {
    const char* what;
    float time;
    int lane;
    float y;
    const char* judged;
  } cases[] = {
      {"on time", 1, 1, -3, "PERFECT"},        {"early", 0.9f, 1, -3, "GOOD"},
      {"late", 1.12f, 1, -3, "COOL"},          {"later", 1.2f, 1, -3, "BAD"},
      {"far too early", 0.7f, 1, -3, "miss"},  {"another lane", 1, 3, -3, "miss"},
      {"on the stage", 1, 1, 0.5f, ""},        {"beside the lane", 1, 1, -0.1f, "PERFECT"},
      {"no note in sight", -0.45f, 1, -3, ""},
  };
  for (const auto& [what, time, lane, y, judged] : cases) {
    Play({{1, 1}});
    // Tap takes a frame of its own, so the song stops one frame short for the tap to be judged at
    // the time of the case.
    StepTo(time - 1 / 60.f);
    Tap(lane, y);
    EXPECT_EQ(Judged(), judged) << what;
    TearDown();
    SetUp();
  }
}

TEST_F(TouchTest, ARowAboveTheMiddleCanBePressed) {
  game->notes.first.tTapArea->SetLocalPosition({0, 1.5f});
  // The distance has to be worked out again once the tap area has moved, and before notes are
  // played. A touch at a height of 1.5 then counts, though 0.5 was already the stage in the usual
  // place.
  game->CalculateDistanceMoving();
  Play({{1, 1}, {2, 1.5f}});
  StepTo(1);
  Tap(1, 1.5f);
  StepTo(1.5f);
  Input::FeedKey("j", true);
  Step();
  EXPECT_EQ(Judged(), "PERFECT PERFECT");
}

// The same hands get the same for the same song, on slow machines as well.
TEST_F(TouchTest, APressCountsForItsMomentHoweverLongFramesTake) {
  // Plays the chart to its end with frames of the given length and returns grades and score as one
  // text to compare. From hangsAt on a single frame takes a whole second: it carries the clock
  // beyond the half second in which the condition holds. With 100 it never hangs, as the song is
  // left at 6 s.
  const auto play = [this](float frame, float hangsAt) {
    Play({{0, 1},
          {1, 1.2f},
          {2, 1.4f},
          {3, 1.6f, 0.5f},
          {0, 1.9f},
          {0, 2.2f},
          {1, 2.4f},
          {2, 2.5f, 0.6f},
          {3, 2.7f},
          {1, 2.9f},
          {0, 3.1f, 1},
          {3, 3.3f},
          {2, 3.5f},
          {3, 4.3f}});
    HumanPlayer human(*game, 0.06f, 0);
    while (game->clock.Position() < 6) {
      const bool hangs = game->clock.Position() >= hangsAt && game->clock.Position() < hangsAt + 0.5f;
      human.Play(hangs ? 1 : frame);
      Step(1, hangs ? 1 : frame);
    }
    const std::string result = Judged() + ", " + std::to_string(game->run.score);
    TearDown();
    SetUp();
    return result;
  };
  // Frames of a millisecond give the result that the others must match. It has to hold a GOOD,
  // since a run of nothing but PERFECT would hide small shifts in time.
  const std::string smooth = play(0.001f, 100);
  EXPECT_NE(smooth.find("GOOD"), std::string::npos) << "these hands are human";
  EXPECT_EQ(smooth.find("miss"), std::string::npos) << smooth;
  for (const float frame : {1 / 60.f, 0.024f, 0.04f}) {
    EXPECT_EQ(play(frame, 100), smooth) << frame;
    // The long frame covers about 2 to 3 s, so the notes at 2.2, 2.4, 2.5, 2.7 and 2.9 s are all
    // pressed within it and must still be judged by their own moments.
    EXPECT_EQ(play(frame, 2), smooth) << frame << " and one of a second";
  }
}

TEST_F(TouchTest, AWrongTapHurtsUnlessABoostTakesIt) {
  game->run.health.damageReceivedWhenPressWrongNote = 5;
  Play({{0, 1}, {1, 2}});
  StepTo(1);
  Tap(0);
  EXPECT_EQ(game->run.comboInRow, 1);
  const float health = game->run.health.currentHealth;
  BoostEffectState::isGhostTapActive = true;
  Tap(3);
  EXPECT_EQ(Judged(), "PERFECT");
  // The flag is static and would outlast this test; with it off, the same tap costs 5 health, the
  // combo and the singer's voice.
  BoostEffectState::isGhostTapActive = false;
  Tap(3);
  EXPECT_EQ(Judged(), "PERFECT miss");
  EXPECT_EQ(game->run.health.currentHealth, health - 5);
  EXPECT_EQ(game->run.comboInRow, 0);
  EXPECT_EQ(player->voice, 0);
  StepTo(2);
  Tap(1);
  EXPECT_EQ(player->voice, 1) << "a hit brings the voice back";
}

// A hold pays when it ends, not while it lasts. The first finger lets go at about 1.48 s, after
// 0.48 * 6.25 = 3 units; the second stays down to the tail at 2 s and gets the full 6.25 units
// without being lifted.
TEST_F(TouchTest, AHoldLastsAsLongAsTheFinger) {
  Play({{0, 1, 1}, {3, 1, 1}});
  StepTo(1);
  Touch(0, Began, 0);
  Touch(1, Began, 3);
  StepTo(1.45f);
  Touch(0, Moved, 0, -1);
  Step();
  ASSERT_EQ(game->touches.touchedBoxes.size(), 2u);
  EXPECT_EQ(game->run.score, 0);
  Touch(0, Ended, 0);
  Step();
  EXPECT_EQ(game->touches.touchedBoxes.size(), 1u);
  // 3 units held are worth two taps; the bonus is that of a perfect hit with two in a row.
  EXPECT_EQ(game->run.score, 2 + 4);
  StepTo(2.1f);
  EXPECT_EQ(game->run.score, 2 + 4 + 4 + 4) << "the other one ended by itself";
  EXPECT_EQ(Judged(), "PERFECT PERFECT");
}

TEST_F(TouchTest, AHoldIsHeldToItsTail) {
  Play({{0, 1, 1}});
  StepTo(1);
  Touch(0, Began, 0);
  StepTo(1.95f);
  EXPECT_EQ(game->run.score, 0);
  StepTo(2.05f);
  // Four for the length and 3 as the bonus of a hit with a combo of one; the test above gets 4
  // because there two were hit in a row.
  EXPECT_EQ(game->run.score, 4 + 3) << "6.25 units count as four taps";
}

// Both holds would last until 2 s but are let go at 1.9. The press at 1.95 falls on what is left
// of one, and must not count as a wrong tap even though the note at 2.1 is already in sight.
TEST_F(TouchTest, AHoldLetGoEarlyIsNotInTheWayOfTheNextTap) {
  Play({{0, 1, 1}, {1, 1, 1}, {0, 2.1f}});
  StepTo(1);
  Touch(0, Began, 0);
  Touch(1, Began, 1);
  StepTo(1.9f);
  Touch(0, Ended, 0);
  Touch(1, Ended, 1);
  StepTo(1.95f);
  Tap(1);
  EXPECT_EQ(Judged(), "PERFECT PERFECT") << "nor is it wrong to press it again";
  StepTo(2.05f);
  Tap(0);
  EXPECT_EQ(Judged(), "PERFECT PERFECT PERFECT");
}

TEST_F(TouchTest, AHoldLetGoEarlyStaysGoneWhenTheNextOneCutsIt) {
  Play({{0, 1, 3}, {0, 3, 2}});
  StepTo(1);
  const BoxBase* note = nullptr;
  // One note is out at this time, since the second, due at 3 s, is still too far away. By 1.6 s
  // that one has appeared, and shortening the first hold to make room must not switch its line on
  // again.
  game->notes.ForEach([&](const BoxBase& only) { note = &only; });
  Tap(0);
  EXPECT_FALSE(note->lineObj->IsActive());
  StepTo(1.6f);
  ASSERT_EQ(CountNotes(), 2);
  EXPECT_FALSE(note->lineObj->IsActive());
}

TEST_F(TouchTest, WhileOneFingerHoldsANoteAnotherPressesTheNextOfItsLane) {
  Play({{0, 1, 1}, {0, 2.1f}});
  StepTo(1);
  Touch(0, Began, 0);
  StepTo(2.08f);
  Touch(1, Began, 0);
  Step();
  EXPECT_EQ(Judged(), "PERFECT PERFECT");
}

TEST_F(TouchTest, WhatIsHeldWhenTheSongEndsCounts) {
  Play({{0, 1, 3}});
  StepTo(1);
  Touch(0, Began, 0);
  StepTo(2);
  game->EndSong();
  // One second held is worth 4, so more than 4 means that the bonus was paid as well.
  EXPECT_GT(game->run.score, 4);
}

TEST_F(TouchTest, MissedNotesDontComeBackWithARevival) {
  Play({{0, 1}, {1, 1.2f}, {2, 2.2f}});
  StepTo(1.6f);
  // The state is set by hand on both sides of the revival. The notes at 1 and 1.2 s have passed by
  // then, and their two misses must neither vanish nor be counted twice.
  game->gameState = GameState::GAME_OVER;
  game->Revival(false);
  EXPECT_EQ(CountNotes(), 1);
  game->gameState = GameState::PLAYING;
  StepTo(2.2f);
  Tap(2);
  StepTo(4);
  EXPECT_EQ(Judged(), "PERFECT miss miss");
}

TEST_F(TouchTest, NothingIsHeldAfterAPauseWithoutFingers) {
  Play({{0, 1, 2}});
  StepTo(1);
  Touch(0, Began, 0);
  Step(2);
  game->gameState = GameState::PAUSE;
  Touch(0, Ended, 0);
  Step(5);
  game->gameState = GameState::PLAYING;
  Step();
  EXPECT_TRUE(game->touches.touchedBoxes.empty());
  EXPECT_GT(game->run.score, 0);
}

TEST_F(TouchTest, AKeyPressedInTheCountDownHoldsOn) {
  // Tests that go through PauseGame and ResumeGame set these three flags; those that write
  // gameState themselves do without.
  game->animations.isDone = game->isLoadDone = game->isGameStarted = true;
  Play({{0, 1, 4}});
  StepTo(1);
  Input::FeedKey("d", true);
  StepTo(2);
  game->PauseGame();
  Input::FeedKey("d", false);
  Step();
  game->ResumeGame();
  Step(30);
  Input::FeedKey("d", true);
  while (!game->isPlaying()) Step();
  StepTo(4);
  EXPECT_EQ(game->touches.touchedBoxes.size(), 1u);
  EXPECT_EQ(game->run.score, 0) << "it is still held";
}

// Holds one note with a key and one with a finger from 1 to 5 s and interrupts them at 2 s in
// three ways. Neither is let go, so neither may be paid before its tail or judged anew as a wrong
// tap.
TEST_F(TouchTest, AHoldGoesOnAfterAnyPauseIfNobodyLetGo) {
  const auto rest = [this] {
    game->PauseGame();
    Step(30);
    game->ResumeGame();
  };
  const std::pair<const char*, std::function<void()>> pauses[] = {
      {"the pause button", rest},
      {"another window",
       [&] {
         Input::FeedFocusLost();
         game->PauseGame();
         Step(30);
         Input::FeedKey("d", true);  // the keyboard repeats itself
         Touch(0, Moved, 3);         // no finger is quite still
         Step();
         game->ResumeGame();
       }},
      {"a talk in the first song",
       [&] {
         game->PauseTutorial();
         Step(30);
         rest();
         Step(30);
         game->ResumeTutorial();
       }},
  };
  for (const auto& [what, pause] : pauses) {
    SCOPED_TRACE(what);
    game->animations.isDone = game->isLoadDone = game->isGameStarted = music->canStartGame = true;
    Play({{0, 1, 4}, {3, 1, 4}});
    StepTo(1);
    Input::FeedKey("d", true);
    Touch(0, Began, 3);
    StepTo(2);
    pause();
    // Bounded to 600 frames, ten seconds, so that a pause which never ends fails the checks below
    // instead of hanging the run.
    for (int i = 0; i < 600 && !game->isPlaying(); ++i) Step();
    StepTo(4);
    EXPECT_EQ(game->touches.touchedBoxes.size(), 2u) << "the key's and the finger's";
    EXPECT_EQ(game->run.score, 0) << "both are still held";
    StepTo(5.5f);
    EXPECT_EQ(Judged(), "PERFECT PERFECT");
    TearDown();
    SetUp();
  }
}

TEST_F(TouchTest, APressAtTheEndOfACountDownCountsAlsoInTheLaneOfTheLastOne) {
  game->animations.isDone = game->isLoadDone = game->isGameStarted = true;
  Play({{0, 1}, {0, 1.5f}});
  StepTo(1);
  Input::FeedKey("d", true);
  Step();
  Input::FeedKey("d", false);
  StepTo(1.5f);
  game->PauseGame();
  game->ResumeGame();
  // 115 frames are a little under two seconds and must end inside the count down, which the next
  // line makes sure of; otherwise this would be an ordinary press. If the count down changes its
  // length, this number has to follow.
  Step(115);
  ASSERT_FALSE(game->isPlaying());
  Input::FeedKey("d", true);
  while (!game->isPlaying()) Step();
  Step(2);
  EXPECT_EQ(Judged(), "PERFECT PERFECT");
}

TEST_F(TouchTest, AFingerMaySlideFromLaneToLane) {
  Play({{1, 1}, {2, 1.2f}});
  StepTo(1);
  Touch(0, Began, 1);
  StepTo(1.1f);
  Touch(0, Moved, 0);
  Step();
  EXPECT_EQ(Judged(), "PERFECT") << "sliding over nothing is no wrong tap";
  // The finger enters the lane about 0.1 s before the note is due, on the border of two grades, so
  // either of them will do.
  Touch(0, Moved, 2);
  StepTo(1.2f);
  EXPECT_EQ(game->run.hits.perfectCount + game->run.hits.goodCount, 2);
  EXPECT_EQ(game->run.hits.missCount, 0);
}

TEST_F(TouchTest, AHitForgivesAFingerThatComesDownWithIt) {
  const struct {
    float hold, later;  // seconds: of the note, and from the hit to the other finger
    const char* judged;
  } cases[] = {{0, 0, "PERFECT"}, {0, 0.012f, "PERFECT"}, {0, 0.04f, "PERFECT miss"}, {1, 0.04f, "PERFECT"}};
  for (const auto& [hold, later, judged] : cases)
    for (const int rate : {30, 60, 144, 240}) {
      SCOPED_TRACE(std::to_string(later) + " s later, at " + std::to_string(rate) + " frames a second");
      Play({{1, 1, hold}});
      const float frame = 1.f / float(rate);
      // The presses are kept by their time in the song. The extra 1e-4 keeps the two keys of the
      // map apart when later is 0, and "f" ahead of "k".
      std::map<float, const char*> keys = {{1.005f, "f"}, {1.005f + later + 1e-4f, "k"}};
      while (game->clock.Position() < 1.1f) {
        // A press is fed before the frame that contains it, with its age at the end of that frame.
        // So both keep their true distance at 30 as at 240 frames a second.
        const float next = game->clock.Position() + frame;
        for (; !keys.empty() && keys.begin()->first <= next; keys.erase(keys.begin()))
          Input::FeedKey(keys.begin()->second, true, next - keys.begin()->first);
        Step(1, frame);
      }
      EXPECT_EQ(Judged(), judged);
      // A forgiven finger isn't recorded as a pressed lane either; one that costs a miss is.
      EXPECT_EQ(game->CurrentPlayRecord()->GetPressedLaneCount(), 1 + (game->run.hits.missCount > 0));
      TearDown();
      SetUp();
    }
}

TEST_F(TouchTest, AHitForgivesAnotherFingerInItsFrameHoweverLongThatTakes) {
  Play({{1, 1}});
  StepTo(1);
  // The presses are 0.03 - 0.005 = 0.025 s apart, more than the 0.012 s forgiven above across
  // frames, but they share one frame.
  Input::FeedKey("f", true, 0.03);
  Input::FeedKey("k", true, 0.005);
  Step(1, 1 / 30.f);
  EXPECT_EQ(Judged(), "PERFECT");
}

TEST_F(TouchTest, TheNearerOfTwoNotesIsTaken) {
  Play({{1, 1}, {1, 1.1f}});
  StepTo(1);
  Tap(1);
  float left = 0;
  game->notes.ForEach([&](const BoxBase& note) {
    if (!note.isTouched) left = note.noteStartTime;
  });
  EXPECT_EQ(left, 1.1f);
}

TEST_F(TouchTest, KeysPlayTheLanesWhileTheSongRuns) {
  game->BindLaneKeys();
  Play({{0, 1}, {1, 1}, {2, 1}, {3, 1}});
  StepTo(1);
  for (const char* key : {"d", "down", "j", "right"}) Input::FeedKey(key, true);
  Step();
  EXPECT_EQ(Judged(), "PERFECT PERFECT PERFECT PERFECT");
}

}  // namespace
