/*
 * Feeds camera events and focus targets to a running game and checks where the camera and the map
 * end up. Happen hands an event straight to the game, so a change can show before the next Step;
 * Step then lets the zoom, shake or glide run. A frame is a sixtieth of a second: at 120 beats a
 * minute a beat takes 30 of them, and 31 steps are just past it.
 */
#include <cmath>

#include "game/play/music/MusicController.h"
#include "game/play/song/EventHandler.h"
#include "game/save/SettingController.h"
#include "tests/game/play/PlayTest.h"

namespace {

class StageCameraTest : public PlayTest {
 protected:
  void SetUp() override {
    PlayTest::SetUp();
    music->bpm = 120;
    Step();
    // Written after the first Step, so that nothing that frame does to the sizes survives; the
    // zoom figures below start from 5.
    game->camera.defaultMapCameraSize = game->camera.mapCameraSize = camera->size = 5;
    game->camera.defaultMapScale = 1;
  }
  void Happen(TriggerType type, const std::string& a = "", const std::string& b = "",
              const std::string& c = "") {
    NoteEventItem event;
    event.triggerType = type;
    event.mappingEventData1 = a;
    event.mappingEventData2 = b;
    event.mappingEventData3 = c;
    game->HandleEvent(event);
  }
};

TEST_F(StageCameraTest, ZoomsOfTheChart) {
  Happen(TriggerType::Add_Camera_Zoom, "0.2");
  EXPECT_NEAR(camera->size, 4, 1e-4f);
  Step(31);
  EXPECT_NEAR(camera->size, 5, 1e-4f) << "back within a beat";
  // A zoom of 2 halves the size, 5 / 2 = 2.5, within one second: 30 frames in it is halfway, at
  // 3.75.
  Happen(TriggerType::Set_Cam_Zoom, "2", "1", "linear");
  Step(30);
  EXPECT_NEAR(camera->size, 3.75f, 0.1f);
  Step(31);
  EXPECT_NEAR(camera->size, 2.5f, 1e-4f);
  Happen(TriggerType::Add_Map_Zoom);
  Step(31);
  EXPECT_NEAR(map->Object()->LocalScale().x, 1 + 0.015f - 0.03f / 1.03f, 1e-4f);
}

TEST_F(StageCameraTest, WhoWantsNoZoomsStillSeesTheStageShake) {
  SettingController::IsCameraEffectEnable = false;
  Happen(TriggerType::Add_Camera_Zoom, "0.2");
  EXPECT_EQ(camera->size, 5);
  const Vec3 atRest = camera->Object()->LocalPosition();
  Happen(TriggerType::Screen_Shake, "", "0.5, 0.2");
  Step(10);
  EXPECT_NE(camera->Object()->LocalPosition(), atRest);
  Step(30);
  EXPECT_EQ(camera->Object()->LocalPosition(), atRest);
}

TEST_F(StageCameraTest, ItGlidesFromOneObjectToTheNextAndFollowsIt) {
  SceneObject* boat = SceneObject::Make("Boat", map->Object());
  SceneObject* gull = SceneObject::Make("Gull", map->Object());
  boat->SetLocalPosition({3, 1});
  gull->SetLocalPosition({-4, 2});
  Play({});
  game->FocusObject(boat);
  Step(40);
  boat->SetLocalPosition({5, 1});
  Step(2);
  EXPECT_NEAR(boat->Position().x, 0, 0.01f);
  // With the boat at 0 the gull is at -4 - 5 = -9, so two frames into the glide it must still be
  // left of -6.
  game->FocusObject(gull);
  Step(2);
  EXPECT_LT(gull->Position().x, -6) << "it doesn't jump";
  Step(40);
  EXPECT_NEAR(gull->Position().x, 0, 0.01f);
  EXPECT_NEAR(gull->Position().y, 0, 0.01f);
  game->FocusObject(boat);
  Step(2);
  DestroyNow(boat);  // before it is there
  Step(40);
  EXPECT_FALSE(game->camera.isFocusingObject) << "or it never turns to a singer again";
}

// Charts come from anywhere.
TEST_F(StageCameraTest, NumbersThatMakeNoSenseChangeNothing) {
  const float speed = game->clock.boxSpeed;
  // Types are walked by number from 0, so one declared after Set_Cam_Zoom isn't tried. Nothing is
  // reset in between: an event meets whatever the former ones left behind.
  for (const std::string number : {"", "x", "0", "-1", "1", "1e30", "nan", "inf"})
    for (int type = 0; type <= int(TriggerType::Set_Cam_Zoom); ++type) {
      if (TriggerType(type) == TriggerType::Change_Scroll_Speed && number == "1e30") continue;
      Happen(TriggerType(type), number, number == "-1" ? "-1" : "0", number);
      Step();
      SCOPED_TRACE(number + " " + std::to_string(type));
      EXPECT_GT(camera->size, 0);
      EXPECT_TRUE(std::isfinite(map->Object()->LocalScale().x));
      EXPECT_GT(game->clock.boxSpeed, 0);
    }
  Happen(TriggerType::Change_Scroll_Speed, "1", "0");
  EXPECT_EQ(game->clock.boxSpeed, speed);
}

}  // namespace
