/*
 * Runs stage actions the way content does, by name and with one loosely typed argument, and looks
 * at what they leave behind in health, cameras, hud, focus and notes. The fixture puts together by
 * hand the parts of a song that the actions touch, and the game, the map and the tool share them.
 * Since most actions write straight into that shared state, the tests with tables put it back
 * before each case. Text arguments are lists parted by colons, and much of what is checked is what
 * happens when a part is absent or unreadable.
 */
#include "game/stage/actions/AnimationTool.h"

#include "engine/graphics/Camera.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/hud/GameUI.h"
#include "game/hud/bars/HealthBar.h"
#include "game/play/notes/BoxBase.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/play/song/LevelData.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/stage/StageTest.h"

namespace {

class AnimationToolTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    SceneObject::Make("State")->Add<GameStatic>()->gameController = game;
    game->background = SceneObject::Make("Background");
    game->mapData = map = Instantiate(Resources::Load<MapData>("maps/tutorial"), game->background.Get());
    game->mainCamera = SceneObject::Make("MainCamera")->Add<Camera>();
    game->mapCamera = SceneObject::Make("MapCamera")->Add<Camera>();
    // The camera's size, the size the game remembers and the default all start at 6, so that a
    // zoom of 1 means 6 in every place it is read from.
    game->mapCamera->size = game->camera.mapCameraSize = game->camera.defaultMapCameraSize = 6;
    game->gameUI = SceneObject::Make("Hud")->Add<GameUI>();
    game->gameUI->hudContainer = game->gameUI->Object();
    game->healthBar = health = SceneObject::Make("Health")->Add<HealthBar>();
    game->run.health.MAX_HEALTH = 30;
    tool = SceneObject::Make("Tool")->Add<AnimationTool>();
    Step();
  }

  // As content does.
  void Do(const char* action, const Argument& argument) {
    // The type of the argument matters as well as the name: -5 and -5.f give different results
    // below. A call that isn't accepted fails here instead of passing for an action without
    // effect.
    EXPECT_TRUE(Call(tool->Self(), action, argument)) << action;
  }

  MapData* map;
  HealthBar* health;
  AnimationTool* tool;
};

}  // namespace

TEST_F(AnimationToolTest, HealthChangesForTheSideThatIsPlayed) {
  game->run.health.bfDamageReceivedRatio = 0.5f;
  map->minHPRemainWhenEnemyDamage = 4;
  // The gauge belongs to whoever is played. Unswapped, -10 for bf costs 10 * 0.5 = 5 and leaves
  // 15; swapped, it is the other side's loss and lifts 20 to 30. Gains aren't halved: 4 gives 24.
  // Percentages count from the current 20, so 0.25 for the other side takes 5. The main player's
  // actions ignore the swap, and a whole -5 costs 2 where -5.f costs 2.5. Results stay between 0,
  // or the map's minimum of 4, and the maximum. In Food mode changes do nothing, but setting a
  // value works.
  const struct {
    const char* action;
    Argument argument;
    bool isSwapped;
    GameMode mode;
    float left;  // of 20
  } cases[] = {
      {"ChangeBfHealth", -10, false, GameMode::FreePlay, 15},
      {"ChangeBfHealth", 4.f, false, GameMode::FreePlay, 24},
      {"ChangeBfHealth", -10, true, GameMode::FreePlay, 30},
      {"ChangeBfHealth", 10, true, GameMode::FreePlay, 15},
      {"ChangeBfHealth", -100, false, GameMode::FreePlay, 0},
      {"ChangeBfHealth", -10, false, GameMode::Food, 20},
      {"ChangeBfHealthHasMinHp", -100, false, GameMode::FreePlay, 4},
      {"ChangeBfHealthPercent", 0.5f, false, GameMode::FreePlay, 30},
      {"ChangeBfHealthPercent", 0.25f, true, GameMode::FreePlay, 15},
      {"ChangeBfHealthPercentHasMinHp", -1.f, false, GameMode::FreePlay, 4},
      {"ChangeMainPlayerHealth", -5, true, GameMode::FreePlay, 18},
      {"ChangeMainPlayerHealth", -5.f, true, GameMode::FreePlay, 17.5f},
      {"ChangeMainPlayerHealth", -5, false, GameMode::Food, 20},
      {"ChangeMainPlayerHealthPercent", 0.5f, false, GameMode::FreePlay, 10},
      {"SetPlayerHealth", 7, false, GameMode::Food, 7},
      {"SetPlayerMaxHealth", 12, false, GameMode::FreePlay, 12},
  };
  for (const auto& test : cases) {
    // The difference of the addresses is the index of the case. This needs the loop to go by
    // reference, as a copy would not lie in the array.
    SCOPED_TRACE(std::string(test.action) + " in case " + std::to_string(&test - cases));
    LevelController::ins->isSwapCharacter = test.isSwapped;
    LevelController::ins->gameMode = test.mode;
    // The maximum is put back too, because the last action of the table changes it.
    game->run.health.MAX_HEALTH = 30;
    game->run.health.currentHealth = 20;
    Do(test.action, test.argument);
    EXPECT_FLOAT_EQ(game->run.health.currentHealth, test.left);
  }
}

TEST_F(AnimationToolTest, ZoomsReadWhatIsThere) {
  // A zoom divides the default: "2" gives 6 / 2 = 3. With half a second to do it, a quarter of a
  // second is halfway, 4.5, or with InQuad 0.25 of the way, 5.25. A zoom of 0 is ignored, and a
  // time that can't be read means at once. Added zooms jump and then fade: 0.1 takes 0.6 off the
  // stage's 6, of which a quarter is left later, while the hud's 0.2 is down to half. Without a
  // time the added zoom does nothing.
  const struct {
    const char* action;
    const char* argument;
    float stage, hud;            // at once
    float stageLater, hudLater;  // after a quarter of a second
  } cases[] = {
      {"SetCameraZoom", "", 6, 1, 6, 1},
      {"SetCameraZoom", "2", 3, 1, 3, 1},
      {"SetCameraZoom", "2:soon", 3, 1, 3, 1},
      {"SetCameraZoom", "0:1", 6, 1, 6, 1},
      {"SetCameraZoom", "2:0.5", 6, 1, 4.5f, 1},
      {"SetCameraZoom", "2:0.5:InQuad", 6, 1, 5.25f, 1},
      {"SetCameraHudZoom54", "1.5", 6, 1.5f, 6, 1.5f},
      {"AddCameraHudZoom54", "0.2:9:0.5:Linear", 6, 1.2f, 6, 1.1f},
      {"AddCameraZoom55", "0.1:0.2:0.5", 5.4f, 1.2f, 5.85f, 1.1f},
      {"AddCameraZoom55", "0.1:0.2", 6, 1, 6, 1},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(std::string(test.action) + " " + test.argument);
    // A tween left from the case before would go on moving the sizes that are reset next.
    Tweens::KillAll();
    // Both the objects and the numbers the game remembers are reset; with only one of them, the
    // next zoom could start from an old value.
    game->mapCamera->size = game->camera.mapCameraSize = 6;
    game->gameUI->Object()->SetLocalScale(game->camera.hudZoom = 1);
    Do(test.action, std::string(test.argument));
    EXPECT_FLOAT_EQ(game->mapCamera->size, test.stage);
    EXPECT_FLOAT_EQ(game->gameUI->Object()->LocalScale().x, test.hud);
    Step(1, 0.25f);
    EXPECT_NEAR(game->mapCamera->size, test.stageLater, 1e-4);
    EXPECT_NEAR(game->gameUI->Object()->LocalScale().x, test.hudLater, 1e-4);
  }
}

TEST_F(AnimationToolTest, AShakeNeedsBothParts) {
  const Vec3 place = map->Object()->LocalPosition();
  // Tells, after three frames, whether the map has left its place and whether the main camera has
  // left the origin, in this order.
  const auto isShaking = [&] {
    Step(3);
    return std::pair(map->Object()->LocalPosition() != place,
                     game->mainCamera->Object()->Position() != Vec3());
  };
  Do("ScreenShakePosition", std::string("0.5,0.3"));
  EXPECT_EQ(isShaking(), std::pair(false, false));
  // The part before the colon shakes the map, the one behind it the camera. "0,0" keeps the camera
  // still but has to be there.
  Do("ScreenShakePosition", std::string("0.5,0.3:0,0"));
  EXPECT_EQ(isShaking(), std::pair(true, false));
  Step(40);
  // The map must return to exactly where it was, or each shake would leave it a little further
  // off.
  EXPECT_EQ(map->Object()->LocalPosition(), place);
}

TEST_F(AnimationToolTest, TheCameraLooksAtARoleWhoeverPlaysIt) {
  // The number stands for a part in the song: 1 finds the player, but the rival once they are
  // swapped, and 2 then finds the player. The result is read without a step, as the focus changes
  // at once.
  const auto focus = [this](int who, bool isSwapped) {
    LevelController::ins->isSwapCharacter = isSwapped;
    Do("FocusCharacter", who);
    return game->camera.focusCharacter->Object()->name;
  };
  EXPECT_EQ(focus(0, false), "Companion");
  EXPECT_EQ(focus(1, false), "Player");
  EXPECT_EQ(focus(7, false), "Rival");
  EXPECT_EQ(focus(1, true), "Rival");
  EXPECT_EQ(focus(2, true), "Player");
}

TEST_F(AnimationToolTest, NotesToComeFollowNewRules) {
  NoteMappingData ofStage, added;
  map->noteMappingData = &ofStage;
  // Two rules for the same id, told apart only by noteType. The added rule must replace the first
  // and leave the rival's alone.
  ofStage.listRuntime = {{.id = 1, .mappingTag = "old"},
                         {.id = 1, .mappingTag = "of the rival", .noteType = 1}};
  added.list = {{.id = 1, .mappingId = 2, .mappingTag = "new"}};
  clock->levelData = clock->Object()->Add<LevelData>();
  clock->levelData->mapData = map;
  // The note at 0 has been generated already, the one at 1 is still to come.
  for (const bool isGone : {true, false}) {
    BoxBaseData note;
    note.note_id = 1;
    note.mustHitSection = true;
    note.isGenerate = isGone;
    // The two lists get separate copies, so a tag written to a note of one can't show up in the
    // other.
    clock->levelData->boxesOriginal.push_back(std::make_shared<BoxBaseData>(note));
    clock->levelData->boxes.push_back(std::make_shared<BoxBaseData>(note));
  }
  const auto tag = [&](int i) { return clock->levelData->boxes[i]->note_tag; };

  // With a custom map the stage's rules don't count, and the note to come stays without a tag.
  game->isUseCustomMap = true;
  tool->MappingNote(&added);
  EXPECT_EQ(tag(1), "");
  game->isUseCustomMap = false;
  tool->MappingNote(&added);
  EXPECT_EQ(tag(0), "");
  EXPECT_EQ(tag(1), "new");
  // The old rule is gone and the rival's has moved up to the front, so the count is still two. The
  // size is asserted first because the next line reads by index.
  ASSERT_EQ(ofStage.listRuntime.size(), 2u);
  EXPECT_EQ(ofStage.listRuntime[0].mappingTag, "of the rival");
}
