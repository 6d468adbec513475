/*
 * Declares a component whose click handlers change the player's settings, which it inherits from
 * SettingController, and whose references point at the labels, rows and icons that show them.
 * Opposite buttons share one private Step method and differ only in the sign they pass, so limits
 * and display belong there and not in the handlers. Plain switches go through Turn. Handlers
 * offered as actions take no argument; OnUpdateVolumeUI and OnUpdateCustomTapAreaPosition need a
 * value and so are left out of that list.
 */
#pragma once
// The screen of the settings, opened from the hub and while a song is paused. Rows that a scene has no use
// for may be missing.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/save/SettingController.h"

class AdjustTapAreaPositionController;
class GameController;
class Image;
class ScrollView;
class Text;

class SettingScreen : public Component, public SettingController {
 public:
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

  // ---- Switches: each turns its own. Rows of a SettingSwitch need few; other scenes may call these ----
  void OnSfxClick();
  void OnBgMusicClick();
  void OnVibrationClick();
  void OnTapAreaTransparentClick();
  void OnMultiNoteHitEffectClick();
  // The bool that Turn returns is dropped by the one-line handlers from here on.
  void OnDisPlayOpNoteClick() { Turn(isDisplayOpNote); }
  void OnShowRatingClick() { Turn(IsShowRating); }
  void OnShowComboClick() { Turn(IsShowCombo); }
  void OnShowNoteSplashClick() { Turn(IsShowNoteSplash); }
  void OnShowFPSClick() { Turn(IsShowFPS); }
  void OnShowSongLengthClick() { Turn(IsShowSongLength); }
  void OnShowHUDClick() { Turn(IsShowHUD); }
  void OnGunSFXClick() { Turn(IsGunSFXOn); }
  void OnTouchEffectRepeatingClick() { Turn(IsTouchEffectRepeatingEnable); }
  void OnShowFlashLightClick() { Turn(isFlashLightEnable); }
  void OnShowCameraEffectClick() { Turn(IsCameraEffectEnable); }
  void OnCombineNoteClick() { Turn(IsCombineNote); }
  // A number and not a bool, so Turn can't serve it. 1 becomes 0 and whatever else is stored
  // becomes 1, so the value is 0 or 1 after the first click.
  void OnNoteDirectionClick() { CurrentNoteDirection = CurrentNoteDirection == 1 ? 0 : 1; }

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
  // Does the same as the next button: between two choices a step either way lands on the other
  // one. With a third, the two directions would have to part.
  void OnPreviousServer() { OnNextServer(); }
  void OnUpdateServerText();
  // 0.1f has no exact binary form: added ten times to 0 in float it gives 1.0000001 and not 1.
  // Limits and comparisons on stepped values therefore need a tolerance or rounding.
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

  // Each reference above is listed here and must stay so when one is added. The private state
  // below is not: it begins from its initialisers in every new object.
  FIELDS(txtDelayTime, txtTilesHopPlayerSensitivity, txtQualitySetting, txtFPSSetting,
         txtTapAreaPositionSetting, txtLanguageSetting, txtServerSetting, txtCommonMapZoomSetting,
         txtCurrentMapZoomSetting, currentMapZoomRow, buttonInternalSpeaker, buttonHeadphones, volumeIcons,
         scrollRect)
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
  // Static, so it can't reach the labels of this screen. A switch whose change must show or act
  // elsewhere needs a handler that does so itself.
  static bool Turn(const Setting<bool>& setting);
  void RefreshAllControls();
  void RefreshQuality();
  void RefreshTapAreaPosition();
  void ApplyFpsOption();
  void SelectConnectedOutput();
  void SelectOutput(const std::string& output);
  void ReportNoteDelay() const;
  void RememberCustomTapAreaPosition();
  // The caller passes the label, so that both zoom rows can share one way of writing the number.
  // The label may be empty where a scene lacks the row.
  void ShowZoom(Ref<Text> label, float zoom);

  // The int steppers down to StepLanguage get 1 or -1, a move by one place; the float ones get 0.1
  // or -0.1, an amount to add.
  void StepVolume(int by);
  void StepQuality(int by);
  void StepTapAreaPosition(int by);
  void StepLanguage(int by);
  void StepCommonMapZoom(float by);
  void StepCurrentMapZoom(float by);
  void StepSensitivity(float by);
  // Gets the whole signed amount, not a direction, so it must not be multiplied by the step again.
  void StepDelayTime(int by);

  // Held by each object and not static, since the list can grow: the fixed names take indexes 0 to
  // 2, so a name appended to them gets index 3.
  std::vector<std::string> tapAreaPositionNames_{"LOW", "MEDIUM", "HIGH"};  // and the player's own
  std::vector<int> fpsOptions_{30, 60};
  // An index into fpsOptions_, 0 for 30 and 1 for 60. Check for -1 before using it, as it would
  // read outside the vector; one step up from -1 gives 0.
  int fpsOptionIndex_ = -1;  // the stored rate is none of them
  float lastTapAreaY_ = 0;   // in the running song
  Ref<AdjustTapAreaPositionController> adjustTapAreaScreen_;
  int debugTapCount_ = 0;

  int languageShown_ = 0;
  // When it was opened.
  float deviceNoteDelayOnOpen_ = 0, bluetoothNoteDelayOnOpen_ = 0;
};
