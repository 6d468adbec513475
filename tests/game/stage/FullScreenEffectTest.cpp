/*
 * Tries an effect that covers the picture of one camera, and the shader numbers that events change
 * while it is on. AddEffect has to come first, and it attaches something only if the quality
 * setting allows it; without that, changes to the numbers are dropped. The numbers are given as
 * text with the property's name in front and are read back from the effect's material.
 */
#include "game/stage/actions/SetFullScreenEffect.h"

#include "game/catalogue/songs/GameStatic.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/stage/StageTest.h"

class FullScreenEffectTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    GameStatic::ins = SceneObject::Make("static")->Add<GameStatic>();
    GameStatic::ins->gameController = game;
    SceneObject::Make("stage")->Add<MapData>();
    game->mapCamera = SceneObject::Make("camera")->Add<Camera>();
    effect = SceneObject::Make("television")->Add<SetFullScreenEffect>();
    effect->cameraType = SongCamera::MapCamera;
    effect->material = Resources::Load<Material>("Effect/StaticMaterial");
  }
  float Static() const { return effect->material->GetFloat("_Static"); }

  SetFullScreenEffect* effect = nullptr;
};

TEST_F(FullScreenEffectTest, ComesAndGoesWithTheQualityThatThePlayerWants) {
  SettingController::Quality = int(QualityLevel::Low);
  effect->AddEffect();
  EXPECT_FALSE(effect->attachedEffect);
  SettingController::Quality = int(QualityLevel::Normal);
  effect->AddEffect();
  ASSERT_TRUE(effect->attachedEffect);
  // The attached effect draws with the very same material, so a number read from one is the number
  // seen on the screen.
  EXPECT_EQ(effect->attachedEffect->material, effect->material);
  effect->RemoveEffect();
  EXPECT_FALSE(effect->attachedEffect);
  effect->SetShaderProperty("_Static:0:1");
  EXPECT_EQ(Static(), 0) << "nobody sees it";
}

// For setting and adding, the seconds come before the value: "1:2" is on its way to 2 for one
// second, and with 0 seconds the change is immediate. The resetting call heads for 0.5 within a
// second, so after 0.1 s it is at 2.5 - 0.1 * 2 = 2.3. Too few parts are reported in the log.
TEST_F(FullScreenEffectTest, NumbersSlideAndFallBack) {
  effect->AddEffect();
  effect->SetShaderProperty("_Static:1:2");
  Step(5, 0.1f);
  EXPECT_NEAR(Static(), 1, 0.25f);
  Step(10, 0.1f);
  EXPECT_EQ(Static(), 2);
  effect->AddShaderPropertyValue("_Static:0:0.5");
  EXPECT_EQ(Static(), 2.5f);
  effect->SetShaderPropertyAutoResetValueToDefaultData("_Static:0.5:1:1");
  Step(1, 0.1f);
  EXPECT_NEAR(Static(), 2.3f, 0.001f) << "a tenth of the way";
  effect->SetShaderProperty("_Static:1");
  EXPECT_TRUE(log.Has("need has 3 params"));
}

TEST_F(FullScreenEffectTest, TheNextSongBeginsWithTheNumbersOfTheFile) {
  effect->AddEffect();
  effect->SetShaderProperty("_Static:0:1");
  EXPECT_EQ(Static(), 1);
  // Loading the file's material again gives 0, so the effect has changed a copy of its own and not
  // the shared asset.
  EXPECT_EQ(Resources::Load<Material>("Effect/StaticMaterial")->GetFloat("_Static"), 0);
}
