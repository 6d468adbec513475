// Who sings a song, and what becomes of them.

#include "engine/animation/Animator.h"
#include "game/save/PlayerStorage.h"
#include "game/selection/SelectedCharacterResource.h"
#include "tests/game/play/PlayTest.h"

namespace {

class SingersTest : public PlayTest {
 protected:
  void SetUp() override {
    PlayTest::SetUp();
    // The bare stage of the base gives way to a real one with singers. The inherited map still
    // points to the bare one, so tests here use stage.
    game->mapData = stage = Instantiate(Resources::Load<MapData>("maps/nightsignal"));
  }
  std::string Rival() const { return stage->opPlayer->animator->controller->path; }

  MapData* stage;
};

}  // namespace

TEST_F(SingersTest, TheSongsOwnRivalUnlessThePlayerChoseAnother) {
  game->StartRoutine(game->LoadOPPlayer(nullptr));
  // Loading is a routine spread over frames, so it gets a few to finish.
  Step(3);
  EXPECT_EQ(Rival(), "chars/heron/Motion/Singer");
  PlayerStorage::SetInUse("OP-", "tomcat");
  game->StartRoutine(game->LoadOPPlayer(nullptr));
  Step(3);
  EXPECT_EQ(Rival(), "chars/tomcat/Motion/Singer");
}

TEST_F(SingersTest, TheWinnerCheers) {
  // Waking an ending's object sets the poses, which are read a frame later.
  const auto poses = [this](const Ref<SceneObject>& end) {
    end->SetActive(true);
    Step();
    return stage->myPlayer->curAnim + " " + stage->opPlayer->curAnim;
  };
  EXPECT_EQ(poses(stage->listEndAnimation[0]), "Win Lose");
  LevelController::ins->isSwapCharacter = true;
  // With the sides swapped, the ending for a loss is the one in which myPlayer cheers.
  EXPECT_EQ(poses(stage->listLoseAnimation[0]), "Win Lose");
}
