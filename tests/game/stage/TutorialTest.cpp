/*
 * Tests how the tutorial stops the song to explain something and lets it go on. The controller is
 * added to a playable game, and tests follow its waiting state while they feed taps, touches and
 * keys. The clock is checked as well: while the tutorial waits, the music has to stand exactly on
 * the note's line.
 */
#include "game/stage/TutorialController.h"

#include "engine/graphics/SpriteRenderer.h"
#include "game/foundation/dialog/Dialog.h"
#include "tests/game/play/PlayTest.h"

namespace {

class TutorialTest : public PlayTest {
 protected:
  void SetUp() override {
    PlayTest::SetUp();
    // Set before the controller is added, so that it finds this game when it wakes.
    GameController::THIS = game;
    tutorial = game->Object()->Add<TutorialController>();
  }

  bool IsWaiting() const { return game->gameState == GameState::PAUSE_TUTORIAL; }
  // Taps through what is explained.
  void Read() {
    auto* dialog = Scenes::FindFirst<Dialog>();
    ASSERT_TRUE(dialog);
    // The limit of ten keeps a dialogue that doesn't let go from hanging the test.
    for (int i = 0; i < 10 && IsWaiting(); ++i) dialog->OnSkip();
    Step();
  }

  TutorialController* tutorial;
};

}  // namespace

TEST_F(TutorialTest, TheSongWaitsOnTheLineForTheFirstTaps) {
  game->songID = Song::TutorialId;
  // A note here is its lane, its time, its length and whether it is the opponent's. The first two
  // share one second, so both have to be tapped before the song goes on.
  Play({{1, 1}, {2, 1}, {0, 3, 0, true}, {0, 5}});
  StepTo(0.9f);
  EXPECT_FALSE(IsWaiting());
  // A whole second of steps, yet the clock stays at 1, where the notes meet the line.
  Step(60);
  EXPECT_TRUE(IsWaiting());
  ASSERT_EQ(tutorial->hints.size(), 2u) << "a hand for each note";
  EXPECT_TRUE(tutorial->keys);
  EXPECT_FLOAT_EQ(tutorial->hints[0].object->Position().y, kLine);
  EXPECT_NEAR(game->clock.Position(), 1, 0.001f);
  Tap(1);
  Step(60);
  EXPECT_TRUE(IsWaiting()) << "there is the other one";
  Tap(2);
  EXPECT_FALSE(IsWaiting());
  Step(2);
  EXPECT_FALSE(tutorial->keys) << "whoever touches the screen needs none";
  EXPECT_TRUE(tutorial->hints.empty());
  EXPECT_EQ(game->run.hits.perfectCount, 2) << "whoever taps as told does it well";

  StepTo(2.5f);
  game->notes.ForEach([](const BoxBase& note) { EXPECT_TRUE(note.isShowNote); });
  EXPECT_EQ(GameConfig::IS_SHOW_OP_NOTE_IN_TUTORIAL, 1);
}

TEST_F(TutorialTest, EverythingElseIsExplainedOnce) {
  Play({{0, 1, 1}, {1, 4, 0, true}, {3, 4.5f, 0, true}});
  Step(150);
  EXPECT_TRUE(IsWaiting());
  EXPECT_TRUE(tutorial->isLongNoteTipShown);
  Read();
  EXPECT_FALSE(IsWaiting());

  // A miss is explained the first time; the same call below must not stop the song again.
  game->onMissOrWrongTapBox.Invoke(nullptr);
  EXPECT_TRUE(IsWaiting());
  Read();
  game->onMissOrWrongTapBox.Invoke(nullptr);
  EXPECT_FALSE(IsWaiting());

  Step(60);
  Touch(0, TouchPhase::Began, 0);
  tutorial->hasTapped = true;
  Step(200);
  EXPECT_TRUE(tutorial->isOpponentNoteTipShown);
  // The icon is lifted above the dialogue while its note is explained, and has to return to its
  // old order afterwards.
  const Ref<SpriteRenderer> icon = game->notes.boxSquarePool->usedItems.front()->Get<BoxBase>()->icon;
  EXPECT_EQ(icon->sortingOrder, 200) << "above the dialogue";
  Read();
  EXPECT_LT(icon->sortingOrder, 200);
  Step(60);
  EXPECT_FALSE(IsWaiting());
}

TEST_F(TutorialTest, ALongNoteIsHadByHoldingItsLaneAsTold) {
  Play({{0, 1, 1}, {0, 2.15f}, {1, 3, 1}});
  StepTo(0.7f);
  Step(30);
  EXPECT_TRUE(Scenes::FindFirst<Dialog>());
  Input::FeedKey("d", true);
  Step(10);
  // A short press belongs to the dialogue. Held for ten steps more, the same press takes the note,
  // closes the dialogue and starts the song.
  EXPECT_TRUE(IsWaiting()) << "a tap is for the talk";
  Step(10);
  EXPECT_FALSE(IsWaiting());
  EXPECT_FALSE(Scenes::FindFirst<Dialog>());
  StepTo(2.1f);
  // The first note runs from 1 to 2, so the key is let go after its end and just before the next
  // note at 2.15. That one needs a press of its own.
  Input::FeedKey("d", false);
  EXPECT_EQ(game->run.hits.perfectCount, 1);
  Step(30);
  EXPECT_TRUE(IsWaiting()) << "who holds on for longer has pressed once";
  Tap(0);

  Step(90);
  EXPECT_TRUE(IsWaiting()) << "for whoever does nothing";
  EXPECT_NEAR(game->clock.Position(), 3, 0.001f);
  Tap(1);
  EXPECT_FALSE(IsWaiting());
  // The held note, the tap at 2.15 and the press at 3 make three, so waiting costs the player
  // nothing.
  EXPECT_EQ(game->run.hits.perfectCount, 3);
  EXPECT_EQ(game->run.hits.missCount, 0);
}
