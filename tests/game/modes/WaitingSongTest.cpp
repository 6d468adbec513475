// Songs that wait for the player.

#include "engine/assets/Resources.h"
#include "engine/platform/Window.h"
#include "engine/scene/World.h"
#include "engine/video/VideoPlayer.h"
#include "engine/video/VideoSitePlayer.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/music/MusicController.h"
#include "game/play/music/YoutubeVideoPlayer.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/PlayerStorage.h"
#include "game/stage/maps/MapData.h"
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

TEST_F(WaitingSongTest, AStageChangesTheNotesOfItsChartAsInTheWholeSong) {
  GoHome();
  auto* rules = new NoteMappingData;
  rules->list = {{.id = NoteMappingData::ID_FOR_ALL_NOTE, .mappingId = 3}};
  rules->dataOffsetTime = 100;
  Resources::Load<SceneObject>("maps/lightup")->Get<MapData>()->noteMappingData = rules;
  Level().StartGame(GameMode::CharacterTestV2, "lightup");
  Scenes::Load(LevelController::GetSceneGameName());
  const auto& game = GameController::THIS;
  ASSERT_TRUE(Until([&] { return game && game->isLoadDone; }));
  for (const NotePtr& note : game->musicController->levelData->boxes) EXPECT_EQ(note->note_id, 3);
  EXPECT_EQ(game->mapData->DataOffsetTime(), 100);
}

TEST_F(WaitingSongTest, TheRivalStandsAloneInAMedleyToo) {
  GoHome();
  Level().StartGame(GameMode::CharacterTestV2, "roundtrip");
  Scenes::Load(LevelController::GetSceneGameName());
  const auto& game = GameController::THIS;
  ASSERT_TRUE(Until([&] { return game && game->gameState == GameState::PAUSE_TUTORIAL; }));
  for (const SceneObject* stage : game->background->Children())
    EXPECT_EQ(stage->IsActive(), stage->name == "PlainStage") << stage->name;
}

TEST_F(WaitingSongTest, MusicThatComesWithAFilmOfTheStageIsHeardWithoutIt) {
  GoHome();
  const auto* stage = Resources::Load<SceneObject>("maps/lightup");
  SceneObject* film = stage->Find("Won");
  for (const ClassInfo* part :
       {&ClassOf<VideoPlayer>(), &ClassOf<VideoSitePlayer>(), &ClassOf<YoutubeVideoPlayer>()})
    World::AddBare(*film, *part);
  auto* map = stage->Get<MapData>();
  map->videoPlayer = film->Get<VideoPlayer>();
  map->isYoutubeVideoOnly = true;
  map->youtubeUrl = "tests/engine/assets/Video/redblue.mp4";
  Level().StartGame(GameMode::CharacterTestV2, "lightup");
  Scenes::Load(LevelController::GetSceneGameName());
  const auto& game = GameController::THIS;
  EXPECT_TRUE(Until([&] { return game && game->gameState == GameState::PAUSE_TUTORIAL; }));
}

TEST_F(WaitingSongTest, WhereNobodyLosesHealthNoBarOfItIsSeen) {
  GoHome();
  PlayerStorage::SetInUse("healthbar-", "dial");
  Level().StartGame(GameMode::CharacterTest, "jacques");
  Scenes::Load(LevelController::GetSceneGameName());
  const auto& game = GameController::THIS;
  ASSERT_TRUE(Until([&] { return game && game->gameState == GameState::PAUSE_TUTORIAL; }));
  EXPECT_FALSE(game->healthBar->IsActive());
}
