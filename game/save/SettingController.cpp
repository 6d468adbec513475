/*
 * Reads the player's stored settings and puts them into effect. Getters clamp what the store
 * holds, since it may be damaged or come from another screen, while the setters here write values
 * as given and leave the limits to the next read. ApplySetting picks a language on the first
 * start, then passes vibration, quality, frame rate and volume on to the platform and the
 * listeners. The volume in force is static state apart from the stored level, so a change of level
 * needs both CurrentVolume and ApplyVolume.
 */
#include "game/save/SettingController.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Stage.h"
#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/services/Device.h"
#include "engine/services/Phone.h"
#include "engine/storage/Preferences.h"

// Listeners and volume are static, so they would otherwise outlast the objects that subscribed.
static OnReset reset([] {
  SettingController::onVolumeChange.RemoveAll();
  SettingController::CurrentVolume = 1;
});

// ---- Sound ----

float SettingController::GetTimeNoteDelay(const std::string& output) {
  const float byDefault =
      output.empty() ? GameConfig::DEFAULT_LATENCY_TIME : GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME;
  // A negative maximum counts as 0, because std::clamp needs its lower bound not to exceed its
  // upper one.
  const float most = float(std::max(0, GameConfig::MAX_LATENCY_AUDIO_TIME));
  return Within(Preferences::GetFloat("timeNoteDelay" + output, byDefault), -most, most, byDefault);
}
void SettingController::SetTimeNoteDelay(float milliseconds, const std::string& output) {
  Preferences::SetFloat("timeNoteDelay" + output, milliseconds);
}

// ---- Stage ----

float SettingController::GetMapZoomSetting(const std::string& songId) {
  // A song without a zoom of its own follows the common one, which also replaces a stored value
  // that is no number.
  const float common = CommonMapZoom;
  return Within(Preferences::GetFloat("map_zoom_" + songId, common), CommonMapZoom.lowest,
                CommonMapZoom.highest, common);
}
void SettingController::SetMapZoomSetting(const std::string& songId, float zoom) {
  Preferences::SetFloat("map_zoom_" + songId, zoom);
}

float SettingController::CustomTapAreaPosition() {
  const float y = Preferences::GetFloat("custom_tap_area_position2", -999);
  // -999 marks "none", both as the default of the store and as the result. With the feature
  // switched off a stored position is ignored, not erased.
  if (GameConfig::CUSTOM_TAP_AREA_POSITION_ENABLE == 0 || y == -999) return -999;
  const float height = Preferences::GetFloat("custom_tap_area_screen_height");  // when it was chosen
  const float now = float(Screen::Height());
  // Scaled to the present screen: 300 chosen at a height of 1920 reads as 375 at 2400. Without a
  // stored height y is taken as it is.
  return Within(height > 0 ? y * now / height : y, 0.f, now, 0.f);
}
// The two values belong together; a position stored without its height would be scaled by an older
// one.
void SettingController::SetCustomTapAreaPosition(float y) {
  Preferences::SetFloat("custom_tap_area_position2", y);
  Preferences::SetFloat("custom_tap_area_screen_height", float(Screen::Height()));
}

float SettingController::TapAreaPosition() {
  const Camera* camera = Camera::Main();
  // Without a camera or a position of the player's own, 3 goes on to the switch and ends as the
  // low line.
  if (TapAreaPositionSetting == 3 && HasCustomTapAreaPosition() && camera) {
    // As it would be on a screen of 9 to 16.
    const float y = camera->ScreenToWorld({0, CustomTapAreaPosition(), 0}).y * camera->Aspect() / 0.5625f;
    // Cut towards zero to two decimals: -3.218 becomes -3.21.
    return TruncToInt(y * 100) / 100.f;
  }
  switch (TapAreaPositionSetting) {
    case 1: return GameConfig::LINE_POS_Y;
    case 2: return GameConfig::LINE_POS_Y_HIGH;
    default: return GameConfig::LINE_POS_Y_LOW;
  }
}

// ---- Device ----

int SettingController::FPS() {
  // The default never asks for more than the screen can show.
  const int byDefault = std::min(GameConfig::DEFAULT_FPS, maxFPS());
  return Within(Preferences::GetInt("setting_fps", byDefault), 30, 1000, byDefault);
}
void SettingController::StoreFPS(int framesPerSecond) { Preferences::SetInt("setting_fps", framesPerSecond); }
int SettingController::maxFPS() {
  int fastest = 60;  // where the display doesn't say
  for (const Resolution& resolution : Screen::Resolutions())
    fastest = std::max(fastest, resolution.refreshRate);
  return fastest;
}

static const std::string& ForLanguage(const std::vector<std::string>& texts) {
  const int language = SettingController::CurrentLanguage;
  // The stored index has no upper limit of its own, so one outside the list falls back to entry 1;
  // the list needs at least two entries.
  return texts[language >= 0 && language < int(texts.size()) ? language : 1];
}
std::string SettingController::CurrentLanguageCode() { return ForLanguage(GameConfig::LANGUAGES_CODE); }
std::string SettingController::CurrentLanguageName() { return ForLanguage(GameConfig::LANGUAGES_NAME); }

void SettingController::SettingDefaultLanguage() {
  // A stored choice wins, even if the system's language changes later.
  if (Preferences::Has(CurrentLanguage.key)) return;
  const auto& codes = GameConfig::LANGUAGES_CODE;
  const std::string& system = Device().language;
  const auto found = std::find(codes.begin(), codes.end(), system == "zh" ? "zh-CN" : system);
  CurrentLanguage = found == codes.end() ? 1 : int(found - codes.begin());
}

// ---- Putting them into effect ----

void SettingController::SetFPS() { Screen::SetTargetFrameRate(FPS()); }

void SettingController::ApplyVolume() { onVolumeChange.Invoke(CurrentVolume); }

void SettingController::ApplySetting() {
  SettingDefaultLanguage();
  Phone::SetVibration(isVibration);
  Screen::SetQualityLevel(Quality);
  SetFPS();
  // Must come before ApplyVolume, which sends CurrentVolume to the listeners: level 7 becomes 0.7.
  CurrentVolume = VolumeLevel / 10.f;
  ApplyVolume();
}
