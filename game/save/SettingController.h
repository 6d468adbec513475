#pragma once
// The player's settings, as stored. Each reads and writes like a field:
//
//   if (SettingController::isSfxOn) …
//   SettingController::VolumeLevel = 7;

#include <string>

#include "engine/core/Event.h"
#include "game/basis/GameConfig.h"
#include "game/save/Switch.h"

class SettingController {
 public:
  // ---- Sound and touch ----
  static inline const Switch isSfxOn{"isSfxOn", true};
  static inline const Switch isBgMusicOn{"isBgMusicOn", true};
  static inline const Switch isVibration{"isVibration", true};
  static inline const Switch IsGunSFXOn{"isGunSFXOn", true};
  static constexpr Setting<int> VolumeLevel{"volume_level", 10, 0, 10};  // in tenths
  static inline float CurrentVolume = 1;                                 // what is in force …
  static inline Event<float> onVolumeChange;  // … and whoever plays sound follows it
  // Which output the delay settings are for: "" the device's own speaker, or "bluetooth".
  static inline std::string CurrentAudioOutputDeviceSelected;
  static float GetTimeNoteDelay(const std::string& output = "");  // in ms
  static void SetTimeNoteDelay(float milliseconds, const std::string& output = "");

  // ---- What shows during a song: the …Status ones need the HUD's own switch as well ----
  static inline const Switch IsShowHUD{"is_show_hud", true};
  static inline const Switch IsShowRating{"is_show_rating", true};
  static inline const Switch IsShowCombo{"is_show_combo", true};
  static inline const Switch IsShowFPS{"is_show_fps", true};
  static inline const Switch IsShowSongLength{"is_show_song_length", true};
  static inline const Switch IsShowNoteSplash{"is_show_note_splash", true};
  static bool IsShowRatingStatus() { return IsShowRating && IsShowHUD; }
  static bool IsShowComboStatus() { return IsShowCombo && IsShowHUD; }
  static bool IsShowFPSStatus() { return IsShowFPS && IsShowHUD; }
  static bool IsShowSongLengthStatus() { return IsShowSongLength && IsShowHUD; }
  static inline const Switch isFlashLightEnable{"IsFlashLightEnable", true};
  static inline const Switch IsCameraEffectEnable{"IsCameraEffectEnable", true};
  static inline const Switch TapAreaTransparentEnabled{"tap_area_transparent", true};
  static inline const Switch MultiNoteHitEffectEnable{"multi_note_hit_effect", true};
  static inline const Switch IsTouchEffectRepeatingEnable{"is_touch_effect_repeating", true};

  // ---- How songs play ----
  static inline const Switch isDisplayOpNote{"isDisplayOpNote", true};
  static inline const Switch IsCombineNote{"is_combine_note", true};
  static constexpr Setting<float> PlayerSensitivity{"player_sensitivity", 1, 0.5f, 10};
  static constexpr Setting<int> CurrentNoteDirection{"currentNoteDirection", 0, 0, 1,
                                                     &GameConfig::DEFAULT_NOTE_DIRECTION};
  static constexpr Setting<float> CommonMapZoom{"common_map_zoom", 1, 0.1f, 10};
  static float GetMapZoomSetting(const std::string& songId);  // that of all songs, until it has its own
  static void SetMapZoomSetting(const std::string& songId, float zoom);

  // ---- Height of the tap line: 0 low, 1 medium, 2 high, 3 the player's own ----
  static constexpr Setting<int> TapAreaPositionSetting{"tap_area_position", 1, 0, 3,
                                                       &GameConfig::TAP_AREA_POS_SETTING};
  static float CustomTapAreaPosition();  // in pixels of the screen; -999 when there is none
  static void SetCustomTapAreaPosition(float y);
  static bool HasCustomTapAreaPosition() { return CustomTapAreaPosition() != -999; }
  static float TapAreaPosition();  // in the world

  // ---- Device ----
  static inline const Switch IsUseMainServer{"is_use_main_server", true};
  static constexpr Setting<int> Quality{"setting_quality", 2, 0, 3, &GameConfig::DEFAULT_QUALITY_LEVEL};
  static int FPS();
  static void StoreFPS(int framesPerSecond);
  static int maxFPS();                                                  // of the screen
  static constexpr Setting<int> CurrentLanguage{"CurrentLanguage", 1};  // in GameConfig::LANGUAGES_CODE
  static std::string CurrentLanguageCode();
  static std::string CurrentLanguageName();
  static void SettingDefaultLanguage();  // that of the system, on the first start

  // ---- Putting them into effect ----
  static void SetFPS();
  static void ApplyVolume();
  static void ApplySetting();  // all, when the app starts
};
