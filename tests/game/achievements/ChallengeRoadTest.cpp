/*
 * Opens the challenge map from the hub and inspects what was placed on it: how many places are lit
 * as open, and whether a house touches the edge of a road.
 */
#include "game/achievements/screens/ChallengeRoad.h"

#include "engine/storage/Preferences.h"
#include "engine/ui/UiRect.h"
#include "tests/game/menus/MenuTest.h"

namespace {

class ChallengeRoadTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    GoToHub();
  }
  // All that stand on the road now and are called so.
  static std::vector<SceneObject*> OnTheRoad(const std::string& name) {
    std::vector<SceneObject*> found;
    std::vector<SceneObject*> all{Scenes::Find("Challenge/View/Content/Places")};
    // Goes by index because the list grows while it is walked, which would invalidate iterators.
    for (size_t i = 0; i < all.size(); ++i) {
      for (SceneObject* child : all[i]->Children()) all.push_back(child);
      if (all[i]->name == name && all[i]->IsActive()) found.push_back(all[i]);
    }
    return found;
  }
};

TEST_F(ChallengeRoadTest, WhatWaitsToBePlayedIsLit) {
  ModeSelectController::ins->OnChallengeMenuClicked();
  EXPECT_EQ(OnTheRoad("Open").size(), 1);
  Preferences::SetInt("ChallengeStorage_GetOver_quay_freshice", 1);
  // Shown again so that the road takes in the new preference: one open place becomes two.
  Scenes::FindFirst<ChallengeController>()->Show();
  EXPECT_EQ(OnTheRoad("Open").size(), 2);
}

TEST_F(ChallengeRoadTest, NoHouseStandsOnARoad) {
  ModeSelectController::ins->OnChallengeMenuClicked();
  Step();
  const std::vector<SceneObject*> houses = OnTheRoad("House(Clone)");
  // With no houses found, the loops below would pass without checking a thing.
  EXPECT_GT(houses.size(), 50);
  for (SceneObject* road : OnTheRoad("Road(Clone)")) {
    const Rect stones = UiRect::Of(*road).Local();
    // Samples both long edges every 10 units in the road's own space, then converts to world
    // space, where the houses are measured.
    for (float x = stones.x; x < stones.Right(); x += 10)
      for (const float edge : {stones.y, stones.Top()})
        for (SceneObject* house : houses)
          ASSERT_FALSE(UiRect::Of(*house).WorldRect().Contains(road->ToWorld(Vec2{x, edge})));
  }
}

}  // namespace
