#pragma once
// The player's settings, as stored, and the screen that changes them. Every setting reads and writes like a
// field:
//
//   if (SettingController::isSfxOn) …
//   SettingController::VolumeLevel = 7;

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/basis/GameConfig.h"

class AdjustTapAreaPositionController;
class CheckBoxAnimation;
class GameController;
class Image;
class ScrollView;
class Text;

// T is bool, int or float.
template <class T>
struct Setting {
  const char* key;
  T fallback;
  const T* configured = nullptr;  // takes the place of `fallback`

  operator T() const;
  void operator=(T value) const;
};

class SettingController : public Component {
 public:
  // ---- Sound and touch ----
  static constexpr Setting<bool> isSfxOn{"isSfxOn", true};
  static constexpr Setting<bool> isBgMusicOn{"isBgMusicOn", true};
  static constexpr Setting<bool> isVibration{"isVibration", true};
  static constexpr Setting<bool> IsGunSFXOn{"isGunSFXOn", true};
  static constexpr Setting<int> VolumeLevel{"volume_level", 10};  // in tenths
  static inline float CurrentVolume = 1;                          // what is in force
  // Which output the delay settings are for: "" the device's own speaker, or "bluetooth".
  static inline std::string CurrentAudioOutputDeviceSelected;
  static float GetTimeNoteDelay(const std::string& output = "");  // in ms
  static void SetTimeNoteDelay(float milliseconds, const std::string& output = "");

  // ---- What shows during a song: the …Status ones need the HUD's own switch as well ----
  static constexpr Setting<bool> IsShowHUD{"is_show_hud", true};
  static constexpr Setting<bool> IsShowRating{"is_show_rating", true};
  static constexpr Setting<bool> IsShowCombo{"is_show_combo", true};
  static constexpr Setting<bool> IsShowFPS{"is_show_fps", true};
  static constexpr Setting<bool> IsShowSongLength{"is_show_song_length", true};
  static constexpr Setting<bool> IsShowNoteSplash{"is_show_note_splash", true};
  static bool IsShowRatingStatus() { return IsShowRating && IsShowHUD; }
  static bool IsShowComboStatus() { return IsShowCombo && IsShowHUD; }
  static bool IsShowFPSStatus() { return IsShowFPS && IsShowHUD; }
  static bool IsShowSongLengthStatus() { return IsShowSongLength && IsShowHUD; }
  static constexpr Setting<bool> isFlashLightEnable{"IsFlashLightEnable", true};
  static constexpr Setting<bool> IsCameraEffectEnable{"IsCameraEffectEnable", true};
  static constexpr Setting<bool> TapAreaTransparentEnabled{"tap_area_transparent", true};
  static constexpr Setting<bool> MultiNoteHitEffectEnable{"multi_note_hit_effect", true};
  static constexpr Setting<bool> IsTouchEffectRepeatingEnable{"is_touch_effect_repeating", true};

  // ---- How songs play ----
  static constexpr Setting<bool> isDisplayOpNote{"isDisplayOpNote", true};
  static constexpr Setting<bool> IsCombineNote{"is_combine_note", true};
  static constexpr Setting<float> PlayerSensitivity{"player_sensitivity", 1};
  static constexpr Setting<int> CurrentNoteDirection{"currentNoteDirection", 0,
                                                     &GameConfig::DEFAULT_NOTE_DIRECTION};
  static constexpr Setting<float> CommonMapZoom{"common_map_zoom", 1};
  static float GetMapZoomSetting(const std::string& songId);  // that of all songs, until it has its own
  static void SetMapZoomSetting(const std::string& songId, float zoom);

  // ---- Height of the tap line: 0 low, 1 medium, 2 high, 3 the player's own ----
  static constexpr Setting<int> TapAreaPositionSetting{"tap_area_position", 1,
                                                       &GameConfig::TAP_AREA_POS_SETTING};
  static float CustomTapAreaPosition();  // in pixels of the screen; -999 when there is none
  static void SetCustomTapAreaPosition(float y);
  static bool HasCustomTapAreaPosition() { return CustomTapAreaPosition() != -999; }
  static float TapAreaPosition();  // in the world

  // ---- Device ----
  static constexpr Setting<bool> IsUseMainServer{"is_use_main_server", true};
  static constexpr Setting<int> Quality{"setting_quality", 2, &GameConfig::DEFAULT_QUALITY_LEVEL};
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

  // ================ The screen ================
  // Opened from the hub, and while a song is paused. Rows that a scene has no use for may be missing.
  Ref<CheckBoxAnimation> settingSFX, settingMusic, settingVibration, settingOpponentNote, settingShowRating,
      settingShowCombo, settingShowNoteSplash, settingShowFlashLight, settingShowCameraEffect, settingShowFPS,
      settingShowSongLength, settingShowHUD, settingGunSFX, settingCombineNote, settingTapAreaTransparent,
      settingMultiNoteHitEffect, settingTouchEffectRepeating;
  Ref<Text> txtDelayTime, txtTilesHopPlayerSensitivity, txtQualitySetting, txtFPSSetting,
      txtTapAreaPositionSetting, txtLanguageSetting, txtServerSetting, txtCommonMapZoomSetting,
      txtCurrentMapZoomSetting;
  Ref<SceneObject> currentMapZoomRow;                  // gone outside a song
  Ref<Image> buttonInternalSpeaker, buttonHeadphones;  // the chosen one is green
  std::vector<Ref<SceneObject>> volumeIcons;           // as many as the volume has steps
  Ref<ScrollView> scrollRect;

  void Start() override;
  void Enable() override;
  void Disable() override;

  // ---- Switches ----
  void OnSfxClick();
  void OnBgMusicClick();
  void OnVibrationClick();
  void OnDisPlayOpNoteClick();
  void OnShowRatingClick();
  void OnShowComboClick();
  void OnShowNoteSplashClick();
  void OnShowFPSClick();
  void OnShowSongLengthClick();
  void OnShowHUDClick();
  void OnGunSFXClick();
  void OnTouchEffectRepeatingClick();
  void OnShowFlashLightClick();
  void OnShowCameraEffectClick();
  void OnCombineNoteClick();
  void OnTapAreaTransparentClick();
  void OnMultiNoteHitEffectClick();
  void OnNoteDirectionClick();

  // ---- Steps ----
  void OnIncreaseVolume() { StepVolume(1); }
  void OnDecreaseVolume() { StepVolume(-1); }
  void OnUpdateVolumeUI(int level);
  void OnAddQuality() { StepQuality(1); }
  void OnMinusQuality() { StepQuality(-1); }
  void OnIncreaseFPS();
  void OnDecreaseFPS();
  void OnAddTapAreaPosition() { StepTapAreaPosition(1); }
  void OnMinusTapAreaPosition() { StepTapAreaPosition(-1); }
  void OnShowCustomTapAreaPositionScreen();
  void OnUpdateCustomTapAreaPosition(float y);
  void OnNextLanguageIndex() { StepLanguage(1); }
  void OnPreviousLanguageIndex() { StepLanguage(-1); }
  void OnUpdateLanguageText();
  void OnNextServer();
  void OnPreviousServer() { OnNextServer(); }
  void OnUpdateServerText();
  void OnNextCommonMapZoom() { StepCommonMapZoom(0.1f); }
  void OnPreviousCommonMapZoom() { StepCommonMapZoom(-0.1f); }
  void OnNextCurrentMapZoom() { StepCurrentMapZoom(0.1f); }
  void OnPreviousCurrentMapZoom() { StepCurrentMapZoom(-0.1f); }
  void OnAddTilesHopePlayerSensitivity() { StepSensitivity(0.1f); }
  void OnMinusTilesHopPlayerSensitivity() { StepSensitivity(-0.1f); }

  // ---- Delay of the notes, for each sound output ----
  void OnAddDelayTime() { StepDelayTime(GameConfig::ADJUST_LATENCY_TIME_STEP); }
  void OnMinusDelayTime() { StepDelayTime(-GameConfig::ADJUST_LATENCY_TIME_STEP); }
  void OnSelectInternalDeviceSpeakerSetting() { SelectOutput(""); }
  void OnSelectBluetoothDeviceSpeakerSetting() { SelectOutput("bluetooth"); }
  void UpdateAudioOutputDeviceSelected();
  void UpdateDelayTimeText();

  // ---- Data ----
  void OClearCachedDataButtonClicked();
  void OnClearData();
  void AskToClearData();  // and starts the game anew
  void OnRestartApp();
  void OnClickEnableDebugMode();  // hidden: it takes some taps

  FIELDS(settingSFX, settingMusic, settingVibration, settingOpponentNote, settingShowRating, settingShowCombo,
         settingShowNoteSplash, settingShowFlashLight, settingShowCameraEffect, settingShowFPS,
         settingShowSongLength, settingShowHUD, settingGunSFX, settingCombineNote, settingTapAreaTransparent,
         settingMultiNoteHitEffect, settingTouchEffectRepeating, txtDelayTime, txtTilesHopPlayerSensitivity,
         txtQualitySetting, txtFPSSetting, txtTapAreaPositionSetting, txtLanguageSetting, txtServerSetting,
         txtCommonMapZoomSetting, txtCurrentMapZoomSetting, currentMapZoomRow, buttonInternalSpeaker,
         buttonHeadphones, volumeIcons, scrollRect)
  ACTIONS(OnSfxClick, OnBgMusicClick, OnVibrationClick, OnDisPlayOpNoteClick, OnShowRatingClick,
          OnShowComboClick, OnShowNoteSplashClick, OnShowFPSClick, OnShowSongLengthClick, OnShowHUDClick,
          OnGunSFXClick, OnTouchEffectRepeatingClick, OnShowFlashLightClick, OnShowCameraEffectClick,
          OnCombineNoteClick, OnTapAreaTransparentClick, OnMultiNoteHitEffectClick, OnNoteDirectionClick,
          OnIncreaseVolume, OnDecreaseVolume, OnAddQuality, OnMinusQuality, OnIncreaseFPS, OnDecreaseFPS,
          OnAddTapAreaPosition, OnMinusTapAreaPosition, OnShowCustomTapAreaPositionScreen,
          OnNextLanguageIndex, OnPreviousLanguageIndex, OnNextServer, OnPreviousServer, OnNextCommonMapZoom,
          OnPreviousCommonMapZoom, OnNextCurrentMapZoom, OnPreviousCurrentMapZoom,
          OnAddTilesHopePlayerSensitivity, OnMinusTilesHopPlayerSensitivity, OnAddDelayTime, OnMinusDelayTime,
          OnSelectInternalDeviceSpeakerSetting, OnSelectBluetoothDeviceSpeakerSetting,
          OClearCachedDataButtonClicked, OnClearData, AskToClearData, OnRestartApp, OnClickEnableDebugMode)

 private:
  static GameController* RunningSong();

  void RefreshAllControls();
  void RefreshQuality();
  void RefreshTapAreaPosition();
  void ApplyFpsOption();
  void SelectConnectedOutput();
  void SelectOutput(const std::string& output);
  void ReportNoteDelay() const;
  void RememberCustomTapAreaPosition();
  void ShowZoom(Ref<Text> label, float zoom);

  void StepVolume(int by);
  void StepQuality(int by);
  void StepTapAreaPosition(int by);
  void StepLanguage(int by);
  void StepCommonMapZoom(float by);
  void StepCurrentMapZoom(float by);
  void StepSensitivity(float by);
  void StepDelayTime(int by);

  std::vector<std::string> tapAreaPositionNames_{"LOW", "MEDIUM", "HIGH"};  // and the player's own
  std::vector<int> fpsOptions_{30, 60};
  int fpsOptionIndex_ = -1;  // the stored rate is none of them
  float lastTapAreaY_ = 0;   // in the running song
  Ref<AdjustTapAreaPositionController> adjustTapAreaScreen_;
  int debugTapCount_ = 0;

  // When it was opened.
  int languageOnOpen_ = 0;
  float deviceNoteDelayOnOpen_ = 0, bluetoothNoteDelayOnOpen_ = 0;
};
