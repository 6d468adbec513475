/*
 * Checks that settings used like plain static fields read and write Preferences, and that whatever
 * is stored there comes back within playable limits. A read takes the stored value if there is one
 * and otherwise the default, which GameConfig may change while the game runs. Some results combine
 * several settings, as the combo does with the HUD and the tap line with camera, window and
 * configuration.
 */
#include "game/save/SettingController.h"

#include <cmath>
#include <limits>

#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/services/Device.h"
#include "engine/storage/Preferences.h"
#include "tests/game/GameTest.h"

namespace {

using SettingControllerTest = GameTest;

TEST_F(SettingControllerTest, ReadsLikeAFieldAndStoresUnderItsKey) {
  EXPECT_TRUE(SettingController::IsShowCombo);
  EXPECT_EQ(SettingController::Quality, 2);
  EXPECT_EQ(SettingController::GetTimeNoteDelay(), 0);
  EXPECT_EQ(SettingController::GetTimeNoteDelay("bluetooth"), 400);
  // Nothing is stored for the quality yet, so a changed default shows at once; reading it before
  // must not have saved the old one.
  GameConfig::DEFAULT_QUALITY_LEVEL = 1;  // as configured from afar
  EXPECT_EQ(SettingController::Quality, 1);

  SettingController::IsShowHUD = false;
  SettingController::PlayerSensitivity = 2.5f;
  SettingController::SetTimeNoteDelay(-30, "bluetooth");
  EXPECT_TRUE(SettingController::IsShowCombo);
  // Hiding the HUD hides the combo too, while the combo's own setting stays on for later.
  EXPECT_FALSE(SettingController::IsShowComboStatus());
  // The fallback 7 tells a stored 0 from a missing key.
  EXPECT_EQ(Preferences::GetInt("is_show_hud", 7), 0);
  EXPECT_EQ(Preferences::GetFloat("player_sensitivity"), 2.5f);
  EXPECT_EQ(Preferences::GetFloat("timeNoteDelaybluetooth"), -30);
}

TEST_F(SettingControllerTest, WhateverIsStoredCanBePlayedWith) {
  // NaN fails every comparison, so a limit built from "too small" and "too large" lets it through.
  // The checks below ask for values inside the range, which NaN can't satisfy.
  constexpr float kNoNumber = std::numeric_limits<float>::quiet_NaN();
  for (const float stored : {1e30f, -1e30f, kNoNumber}) {
    for (const char* key : {"timeNoteDelay", "player_sensitivity", "common_map_zoom", "map_zoom_tide"})
      Preferences::SetFloat(key, stored);
    SettingController::SetCustomTapAreaPosition(stored);
    EXPECT_LE(std::abs(SettingController::GetTimeNoteDelay()), 1000);
    EXPECT_TRUE(SettingController::PlayerSensitivity >= 0.5f && SettingController::PlayerSensitivity <= 10);
    // "tide" has a stored zoom of its own, "dune" falls back to the common one, so both paths are
    // limited.
    for (const char* song : {"tide", "dune"}) {
      const float zoom = SettingController::GetMapZoomSetting(song);
      EXPECT_TRUE(zoom >= 0.1f && zoom <= 10) << zoom;
    }
    const float line = SettingController::CustomTapAreaPosition();
    EXPECT_TRUE(line >= 0 && line <= float(Screen::Height())) << line;
  }
  Preferences::SetInt("volume_level", -2'000'000'000);
  Preferences::SetInt("setting_fps", 1);
  EXPECT_EQ(SettingController::VolumeLevel, 0);
  EXPECT_EQ(SettingController::FPS(), 30);
}

TEST_F(SettingControllerTest, ASongFollowsTheZoomOfAllUntilItHasItsOwn) {
  SettingController::CommonMapZoom = 1.2f;
  EXPECT_EQ(SettingController::GetMapZoomSetting("tide"), 1.2f);
  SettingController::SetMapZoomSetting("tide", 0.8f);
  SettingController::CommonMapZoom = 1.5f;
  EXPECT_EQ(SettingController::GetMapZoomSetting("tide"), 0.8f);
}

TEST_F(SettingControllerTest, TheTapLineStandsWhereThePlayerWantsIt) {
  const auto height = [](int setting) {
    SettingController::TapAreaPositionSetting = setting;
    return SettingController::TapAreaPosition();
  };
  EXPECT_EQ(SettingController::TapAreaPosition(), -2.9f);
  EXPECT_EQ(height(0), -4.5f);
  EXPECT_EQ(height(2), -2);
  SceneObject::Make("Camera")->Add<Camera>();
  // Setting 3 is the player's own place. With none stored, or with the feature switched off as at
  // the end, it gives the same height as setting 0.
  EXPECT_EQ(height(3), -4.5f);
  SettingController::SetCustomTapAreaPosition(96);  // a tenth of the screen's height
  // In a view from -5 to 5 a tenth of the height is -5 + 1 = -4. The tolerance is about one pixel,
  // 10 / 960 = 0.0104.
  EXPECT_NEAR(height(3), -4, 0.011f);
  Screen::Simulate(Screen::Width() * 2, Screen::Height() * 2);
  EXPECT_NEAR(height(3), -4, 0.011f) << "the same place in a larger window";
  GameConfig::CUSTOM_TAP_AREA_POSITION_ENABLE = 0;
  EXPECT_EQ(height(3), -4.5f);
}

TEST_F(SettingControllerTest, TheFirstStartTakesTheLanguageOfTheSystem) {
  const std::pair<const char*, const char*> cases[] = {{"zh", "zh-CN"}, {"nl", "en"}, {"ko", "ko"}};
  for (const auto& [system, code] : cases) {
    // Each round has to be a first start, for a stored language wins over the system's, as "fr"
    // shows below.
    Preferences::DeleteAll();
    Device().language = system;
    SettingController::ApplySetting();
    EXPECT_EQ(SettingController::CurrentLanguageCode(), code);
  }
  Device().language = "fr";
  SettingController::SettingDefaultLanguage();
  EXPECT_EQ(SettingController::CurrentLanguageCode(), "ko");
  SettingController::CurrentLanguage = 99;  // of a version that had more
  EXPECT_EQ(SettingController::CurrentLanguageName(), "English");
}

}  // namespace
