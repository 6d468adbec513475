/*
 * Plays the landscape form of the game: which lane a press belongs to in each control mode,
 * touches on the pad, the line of a skin and the way home. The fixture supplies the game and the
 * camera, and each test sets the mode and positions it needs before it presses or steps.
 */
#include "game/play/song/LandscapeGameController.h"

#include "engine/graphics/SpriteRenderer.h"
#include "engine/platform/Window.h"
#include "tests/game/play/PlayTest.h"

namespace {

using LandscapeTest = PlayTestOf<LandscapeGameController>;

TEST_F(LandscapeTest, EachWayToPressHasItsOwnLanes) {
  // The view runs from -8 to 8, so a quarter is 4 wide. A border belongs to the quarter on its
  // left: -4 is lane 0, and 0 is lane 1.
  game->halfViewWidth = 8;
  game->buttonX = {-7, -5.5f, 5.5f, 7};
  const struct {
    int mode;
    float x;
    int lane;
  } cases[] = {
      {1, -2.4f, 0}, {1, -1.7f, 0}, {1, 2.4f, 3},  {1, 4, -1},    // on the lanes, which are at -2.4 to 2.4
      {3, -8, 0},    {3, -4, 0},    {3, 0, 1},     {3, 3.9f, 2},  // quarters
      {3, 8, 3},     {3, 9, 0},     {4, -6.9f, 0}, {4, 5, 2},     // the pad
      {4, 0, -1},
  };
  for (const auto& [mode, x, lane] : cases) {
    LevelController::ins->tapAreaControlMode = mode;
    EXPECT_EQ(game->GetLanePress(x), lane) << mode << " " << x;
    EXPECT_EQ(game->IsPressLine(x, 2), mode == 3) << mode << " " << x;
  }
}

TEST_F(LandscapeTest, APadPlaysTheLanesFromAfar) {
  LevelController::ins->tapAreaControlMode = 4;
  game->buttonX = {-3, -1, 1, 3};
  game->tapAreaControl4 = SceneObject::Make("Pad");
  game->buttonLeftControl4 = game->buttonDownControl4 = game->buttonUpControl4 = game->buttonRightControl4 =
      SceneObject::Make("Button");
  game->defaultBoxPos2 = game->defaulBoxPos;
  Play({{1, 1}, {2, 1.2f}});
  StepTo(1);
  // The finger lands on the button at -1, not on the lane itself, just when the first note is due.
  Input::FeedTouch(0, TouchPhase::Began, camera->WorldToScreen({-1, -3}));
  Step();
  EXPECT_EQ(game->run.hits.perfectCount, 1);
  Input::FeedTouch(0, TouchPhase::Moved, camera->WorldToScreen({1, -3}));
  StepTo(1.25f);
  EXPECT_EQ(game->run.hits.perfectCount, 1) << "a finger that slides presses nothing here";
}

TEST_F(LandscapeTest, TheLineOfASkinLiesBelowAllArrows) {
  game->defaultBoxPos2 = game->defaulBoxPos;
  game->ChangeTapArea(Resources::Load<SceneObject>("notes/compass/TapArea"));
  // Measured in the world after the change, so a line turned on its side would fail.
  const Rect line = game->notes.first.tTapArea->Find("Line")->Get<SpriteRenderer>()->WorldBounds();
  EXPECT_TRUE(line.width > 20 && line.height < 0.5f) << line.width << " by " << line.height;
}

TEST_F(LandscapeTest, TheScreenTurnsBackOnTheWayHome) {
  // Starts in landscape, so that portrait can only come from going home.
  Screen::SetOrientation(ScreenOrientation::LandscapeLeft);
  game->GoToHome();
  Step(120);
  EXPECT_EQ(Screen::Orientation(), ScreenOrientation::Portrait);
}

}  // namespace
