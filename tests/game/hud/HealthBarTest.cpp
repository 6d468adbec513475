/*
 * Checks how a health bar loses, gains, shows and resets health, and that the bar of a duel keeps
 * its faces off the scores. The fixture puts a bar and the data of a stage on one object and
 * counts deaths through the bar's onDie. Most tests set a maximum first, then the health, and then
 * compare what a call leaves in OfPlayer. The duel is instead built from its prefab and measured
 * on the screen.
 */
#include "game/hud/bars/HealthBar.h"

#include "engine/assets/Resources.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/hud/bars/TwoVeskerHealthBar.h"
#include "game/play/rules/TwoPlayerRound.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

namespace {

class HealthBarTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    SceneObject* object = SceneObject::Make("Bar");
    bar = object->Add<HealthBar>();
    map = object->Add<MapData>();
    bar->onDie.Add([this] { ++deaths; });
    // A frame passes so that the bar has started before a test changes it.
    Step();
  }

  HealthBar* bar = nullptr;
  MapData* map = nullptr;
  int deaths = 0;
};

TEST_F(HealthBarTest, LossesStopAtTheirFloorAndAtNothing) {
  // Marks the cases that call Decrease without a floor; -1 would not do, as it is itself a floor
  // in the table.
  constexpr int kNoFloor = -100;
  // A floor stops a loss but does not heal: with a floor of 10, a loss of 5 takes 12 to 10 and
  // leaves 8 at 8. 9.7 is below the floor as well and keeps its whole part, 9. A floor of -1 still
  // ends at 0.
  const struct {
    float health, loss;
    int floor;
    float left;
  } cases[] = {{12, 5, 10, 10}, {8, 5, 10, 8},         {9.7f, 5, 10, 9},      {12, 1, 10, 11},
               {3, 5, -1, 0},   {15, 40, kNoFloor, 0}, {15, 15, kNoFloor, 0}, {15, 5, kNoFloor, 10}};
  bar->OfPlayer().MAX_HEALTH = 30;
  for (const auto& [health, loss, floor, left] : cases) {
    SCOPED_TRACE(health);
    bar->SetPlayerHealth(health);
    deaths = 0;
    floor == kNoFloor ? bar->Decrease(loss) : bar->Decrease(loss, floor);
    EXPECT_EQ(bar->OfPlayer().currentHealth, left);
    // Exactly one death where nothing is left, and none elsewhere, since the bool compares as 1 or
    // 0.
    EXPECT_EQ(deaths, left == 0);
  }
}

TEST_F(HealthBarTest, GainsAreMultipliedAndEndAtTheMaximum) {
  bar->OfPlayer().MAX_HEALTH = 30;
  bar->SetPlayerHealth(4);
  bar->Increase(3);
  EXPECT_EQ(bar->OfPlayer().currentHealth, 7);
  // From now on a gain counts twice: 7 + 3 * 2 = 13.
  bar->ChangeHealthIncreaseRatio(2);
  bar->Increase(3);
  EXPECT_EQ(bar->OfPlayer().currentHealth, 13);
  bar->RefillHealth(50);
  EXPECT_EQ(bar->OfPlayer().currentHealth, 30);

  GameConfig::HEALTH_INCREASE_AMOUNT = 5;
  SceneObject* hidden = SceneObject::Make("Hidden");
  hidden->SetActive(false);
  auto* unseen = hidden->Add<HealthBar>();
  // Begin fills half of the maximum, 15. The gain of 1 is worth 5 by the setting above, which
  // makes 20.
  unseen->OfPlayer().Begin(30);
  unseen->Increase(1);
  EXPECT_EQ(unseen->OfPlayer().currentHealth, 20) << "a bar that nobody sees heals as much";
}

TEST_F(HealthBarTest, OnlyWhoIsDeadReadsNothing) {
  bar->txtHealth = bar->Object()->Add<Text>();
  bar->OfPlayer().MAX_HEALTH = 30;
  // Half a point reads 1, as a living player must not see 0, but 29.5 reads 29, so that only a
  // full bar shows its maximum.
  for (const auto& [health, shown] : {std::pair{0.f, "0"}, {0.5f, "1"}, {29.5f, "29"}, {30.f, "30"}}) {
    bar->SetPlayerHealth(health);
    EXPECT_EQ(bar->txtHealth->text, shown);
  }
}

TEST_F(HealthBarTest, ASongStartsWithHalfOfWhatTheStageAndTheBoostGive) {
  bar->Reset(*map);
  EXPECT_EQ(bar->OfPlayer().currentHealth, 15);
  // The boost doubles the stage's 50 to 100, and the song starts with half of that.
  map->maxHealth = 50;
  BoostEffectState::isHealthActive = true;
  bar->Reset(*map);
  EXPECT_EQ(bar->OfPlayer().MAX_HEALTH, 100);
  EXPECT_EQ(bar->OfPlayer().currentHealth, 50);
}

TEST_F(HealthBarTest, HoweverADuelStandsItsFacesDontHideTheScores) {
  SceneObject::Make("Levels")->Add<LevelController>();
  SceneObject* canvas = SceneObject::Make("Hud");
  canvas->Add<Canvas>();
  auto* duel = Instantiate(Resources::Load<TwoVeskerHealthBar>("Prefabs/Play/DuelBar"), canvas);
  // The two lopsided scores drive the faces as far as they go to either side.
  for (const auto& [first, second] : {std::pair{9, 0}, {0, 9}}) {
    TwoPlayerRound round;
    round.firstPlayer.score = first;
    round.secondPlayer.score = second;
    duel->UpdateBar(round);
    Step(40);
    for (const auto& [face, score] :
         {std::pair{duel->myIcon, duel->txtPlayerHealth}, {duel->opIcon, duel->txtOpponentHealth}}) {
      // The frame around the face is measured, not the icon in it. A width of 0 means that they do
      // not overlap.
      const Rect frame = UiRect::Of(*face->Object()->Parent()).ScreenRect();
      EXPECT_EQ(frame.Intersection(UiRect::Of(*score->Object()).ScreenRect()).width, 0) << first;
    }
  }
}

}  // namespace
