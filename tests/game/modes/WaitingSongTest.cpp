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

class WaitingSongTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoHome();
  }
  // Until it waits for its first note.
  void Begin(GameMode mode, const char* song) {
    // GetSceneGameName is asked without a mode or song, so StartGame has to set them first.
    Level().StartGame(mode, song);
    Scenes::Load(LevelController::GetSceneGameName());
    ASSERT_TRUE(Until([this] { return game && game->gameState == GameState::PAUSE_TUTORIAL; }));
  }

  // Bound to the static itself, so it follows the controller of a scene that is loaded later. It
  // may be empty until then, which is why Begin looks at it before its state.
  const Ref<GameController>& game = GameController::THIS;
};

TEST_F(WaitingSongTest, ATapBesideTheLineCostsNoNote) {
  Begin(GameMode::CharacterTestV2, "lightup");
  const float time = game->clock.Position();
  const Vec2 singer{float(Screen::Width()) * 0.5f, float(Screen::Height()) * 0.7f};
  Input::FeedTouch(0, TouchPhase::Began, singer);
  Step();
  Input::FeedTouch(0, TouchPhase::Ended, singer);
  // Sixty frames give a tap that was wrongly taken time to move the clock.
  Step(60);
  EXPECT_EQ(game->clock.Position(), time);
}

TEST_F(WaitingSongTest, AStageChangesTheNotesOfItsChartAsInTheWholeSong) {
  auto* rules = new NoteMappingData;
  rules->list = {{.id = NoteMappingData::ID_FOR_ALL_NOTE, .mappingId = 3}};
  rules->dataOffsetTime = 100;
  // The rules go onto the loaded map before Begin, as the song takes its stage and notes from
  // there. A single rule for all notes has to turn every id into 3.
  Resources::Load<SceneObject>("maps/lightup")->Get<MapData>()->noteMappingData = rules;
  Begin(GameMode::CharacterTestV2, "lightup");
  for (const NotePtr& note : game->musicController->levelData->boxes) EXPECT_EQ(note->note_id, 3);
  EXPECT_EQ(game->mapData->DataOffsetTime(), 100);
}

TEST_F(WaitingSongTest, TheRivalStandsAloneInAMedleyToo) {
  Begin(GameMode::CharacterTestV2, "roundtrip");
  // Of all the stages in the background only PlainStage may be active, whichever others the medley
  // brings along.
  for (const SceneObject* stage : game->background->Children())
    EXPECT_EQ(stage->IsActive(), stage->name == "PlainStage") << stage->name;
}

TEST_F(WaitingSongTest, MusicThatComesWithAFilmOfTheStageIsHeardWithoutIt) {
  const auto* stage = Resources::Load<SceneObject>("maps/lightup");
  SceneObject* film = stage->Find("Won");
  for (const ClassInfo* part :
       {&ClassOf<VideoPlayer>(), &ClassOf<VideoSitePlayer>(), &ClassOf<YoutubeVideoPlayer>()})
    World::AddBare(*film, *part);
  auto* map = stage->Get<MapData>();
  map->videoPlayer = film->Get<VideoPlayer>();
  map->isYoutubeVideoOnly = true;
  map->youtubeUrl = "tests/engine/assets/Video/redblue.mp4";
  // Begin is the whole check: it fails unless the song gets as far as waiting for its first note,
  // though its map names only a film.
  Begin(GameMode::CharacterTestV2, "lightup");
}

TEST_F(WaitingSongTest, WhereNobodyLosesHealthNoBarOfItIsSeen) {
  // Even a bar that the player has chosen must stay hidden in this mode.
  PlayerStorage::SetInUse("healthbar-", "dial");
  Begin(GameMode::CharacterTest, "jacques");
  EXPECT_FALSE(game->healthBar->IsActive());
}
