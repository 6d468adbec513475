// Who sings a song, and what becomes of them.

#include "engine/animation/Animator.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/play/song/EventHandler.h"
#include "game/save/PlayerStorage.h"
#include "tests/game/play/PlayTest.h"

namespace {

// Gives the tests a game on a fresh instance of one stage. The stage pointer and game->mapData are
// the same object, so singers exchanged through the game can be read from the stage.
class SingersTest : public PlayTest {
 protected:
  void SetUp() override {
    PlayTest::SetUp();
    game->mapData = stage = Instantiate(Resources::Load<MapData>("maps/nightsignal"));
  }
  std::string Rival() const { return stage->opPlayer->animator->controller->path; }

  MapData* stage;
};

}  // namespace

TEST_F(SingersTest, TheSongsOwnRivalUnlessThePlayerChoseAnother) {
  game->StartRoutine(game->LoadOPPlayer(nullptr));
  Step(3);
  EXPECT_EQ(Rival(), "chars/heron/Motion/Singer");
  PlayerStorage::SetInUse("OP-", "baron-soot");
  game->StartRoutine(game->LoadOPPlayer(nullptr));
  Step(3);
  EXPECT_EQ(Rival(), "chars/tomcat/Motion/Singer");
}

TEST_F(SingersTest, TheWinnerCheers) {
  // Switches an end scene on, lets one frame pass so that the singers react, and gives the
  // player's animation before the rival's. After a swap the order follows the fields, not the
  // characters.
  const auto poses = [this](const Ref<SceneObject>& end) {
    end->SetActive(true);
    Step();
    return stage->myPlayer->curAnim + " " + stage->opPlayer->curAnim;
  };
  EXPECT_EQ(poses(stage->listEndAnimation[0]), "Win Lose");
  stage->SwapCharacter();  // now the rival is the player's, and has lost
  EXPECT_EQ(poses(stage->listLoseAnimation[0]), "Lose Win");
}

TEST_F(SingersTest, TheChartSendsInOthers) {
  Ref<Character> others[2];
  // The flag doubles as the index: others[0] goes to myPlayers, others[1] to opPlayers. Both are
  // called "Tom", so the name alone can't tell which of them was sent in.
  for (const bool isRival : {false, true}) {
    auto* other = Instantiate(Resources::Load<Character>("chars/tomcat"), stage->Object());
    other->Object()->name = "Tom";
    other->Object()->SetActive(false);
    (isRival ? stage->opPlayers : stage->myPlayers).push_back(other);
    others[isRival] = other;
  }
  const Ref<Character> player = stage->myPlayer, rival = stage->opPlayer;
  const auto send = [this](const char* role, const char* name) {
    NoteEventItem event;
    event.triggerType = TriggerType::Change_Character;
    event.mappingEventData1 = role;
    event.mappingEventData2 = name;
    game->HandleEvent(event);
  };
  // These three change nobody: a role of "7", a name that no singer has, and the singer who stands
  // there already, found in spite of lower case and blanks.
  send("7", "Tom");
  send("bf", "nobody");
  send("dad", " rival ");  // who is there already
  EXPECT_TRUE(stage->myPlayer == player && stage->opPlayer == rival);
  EXPECT_TRUE(player->IsActive() && rival->IsActive());

  game->camera.singersSpread = 1.5f;  // as in a wide window
  rival->Object()->SetLocalPosition({-3, 0});
  others[1]->Object()->SetLocalPosition({-2, 0});
  // The newcomer takes over the local x of -3 from the one it replaces. Its own -2 is lost, and
  // the spread of 1.5 doesn't alter the number.
  send("dad", "TOM");
  EXPECT_EQ(others[1]->Object()->LocalPosition().x, -3);
  EXPECT_TRUE(stage->myPlayer == player && stage->opPlayer == others[1]);
  EXPECT_TRUE(others[1]->IsActive() && !rival->IsActive());
  // From here "bf" reaches opPlayer and "dad" reaches myPlayer. So the last "Tom" comes from
  // myPlayers and is others[0], while the rival stays.
  LevelController::ins->isSwapCharacter = true;  // now it is the rival whom the player sings
  send("bf", "Rival");
  EXPECT_TRUE(stage->myPlayer == player && stage->opPlayer == rival);
  send("dad", "Tom");
  EXPECT_TRUE(stage->myPlayer == others[0] && stage->opPlayer == rival);
}
