// Songs that wait for the player.

#include "engine/platform/Window.h"
#include "game/play/song/GameController.h"
#include "tests/game/menus/MenuTest.h"

using WaitingSongTest = MenuTest;

TEST_F(WaitingSongTest, ATapBesideTheLineCostsNoNote) {
  GoHome();
  Level().StartGame(GameMode::CharacterTestV2, "lightup");
  Scenes::Load(LevelController::GetSceneGameName());
  const auto& game = GameController::THIS;
  ASSERT_TRUE(Until([&] { return game && game->gameState == GameState::PAUSE_TUTORIAL; }));
  const float time = game->clock.Position();
  const Vec2 singer{float(Screen::Width()) * 0.5f, float(Screen::Height()) * 0.7f};
  Input::FeedTouch(0, TouchPhase::Began, singer);
  Step();
  Input::FeedTouch(0, TouchPhase::Ended, singer);
  Step(60);
  EXPECT_EQ(game->clock.Position(), time);
}
