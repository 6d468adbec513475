/*
 * Plays songs whose notes rise from below the screen to a row near its top, and checks hits,
 * misses and holds there. The fixture moves the starting points down and sets up the second note
 * side with its own tap area and limits; the tests then step to a note's time, touch its lane and
 * read the run's counts.
 */
#include "game/achievements/challenges/Challenge.h"
#include "game/achievements/challenges/ChallengeGame.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/modes/rising/DTUGameController.h"
#include "game/save/SettingController.h"
#include "game/singers/AnimationTrigger.h"
#include "tests/game/play/PlayTest.h"

namespace {

class RisingTest : public PlayTestOf<DTUGameController> {
 protected:
  void PlaceMore() override {
    // Only the height changes; each start keeps the x of its lane.
    for (const Ref<SceneObject>& start : game->defaulBoxPos)
      start->SetLocalPosition({start->LocalPosition().x, -6.6f});
    NoteSide& above = game->notes.second;
    above.tTapArea = Instantiate(Resources::Load<SceneObject>("Prefabs/Play/TapArea"));
    above.tTapArea->SetLocalPosition({0, kRow});
    above.top = -6;
    above.exit = 7;
  }

  bool IsHeld(int lane) const {
    bool isHeld = false;
    game->notes.ForEach(
        [&](const BoxBase& note) { isHeld |= note.lane == lane && note.isTouched && !note.IsTouchEnd(); });
    return isHeld;
  }

  static constexpr float kRow = 3.8f, kButtons = -2.9f;
};

TEST_F(RisingTest, NotesAreHitAtTheRowAboveByItsLaneAnywhere) {
  Play({{0, 1}, {1, 1.5f}, {2, 2}, {3, 2.5f}});
  // On the buttons, on the row itself and in between: the height of a touch must not matter, only
  // its lane.
  const float touches[] = {kButtons, kRow, 0.5f};
  for (int lane = 0; lane < 3; ++lane) {
    StepTo(1 + 0.5f * lane);
    game->notes.ForEach([&](const BoxBase& note) {
      if (note.lane != lane) return;
      EXPECT_NEAR(note.boxPosition().y, kRow, 0.15f);
    });
    Tap(lane, touches[lane]);
    EXPECT_EQ(game->run.hits.perfectCount, lane + 1);
  }
  StepTo(4);
  // The fourth note, at 2.5, is never touched.
  EXPECT_EQ(game->run.hits.missCount, 1);
  EXPECT_EQ(CountNotes(), 0) << "they are gone above the screen";
}

TEST_F(RisingTest, AHoldLastsUntilItsTailIsUpAlsoThatOfASpecialNote) {
  Play({{0, 1, 1}, {1, 3, 1, false, "lantern"}});
  for (int lane = 0; lane < 2; ++lane) {
    const float start = 1 + 2.f * lane;
    StepTo(start);
    Touch(0, TouchPhase::Began, lane);
    StepTo(start + 0.8f);
    EXPECT_TRUE(IsHeld(lane)) << lane;
    StepTo(start + 1.1f);
    // The hold lasts one second, so 1.1 after its start it is over although the finger is lifted
    // only afterwards.
    EXPECT_FALSE(IsHeld(lane)) << lane;
    Touch(0, TouchPhase::Ended, lane);
    Step();
  }
  EXPECT_EQ(game->run.hits.missCount, 0);
}

TEST_F(RisingTest, WhereThePlayerPutTheLineOfOtherSongsDoesntMatter) {
  game->notes.tapAreaScaleRatio = 0.75f;  // a wide screen
  const float usual = game->HeightOfRow();
  SettingController::TapAreaPositionSetting = 3;
  EXPECT_EQ(game->HeightOfRow(), usual);
}

TEST_F(RisingTest, ARowFromAPackMayLackTheLineThatBeats) {
  // A pack's row may bring an empty entry here; resetting the layer has to get past it.
  game->notes.first.tTapArea->Get<AnimationTick>()->animators.push_back(nullptr);
  game->ResetTapAreaLayer();
}

}  // namespace
