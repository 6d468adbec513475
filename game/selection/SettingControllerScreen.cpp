/*
 * Runs the settings screen: it shows the stored settings, changes them on taps and applies them.
 * Enable notes the delays and the language, Start completes the lists of choices and fills the
 * controls, and Disable hands the changes to a paused song and reports a changed delay. Most
 * handlers write the setting first and then show what reads back, so that the label agrees with
 * the limits of the store. A song may or may not be running behind the screen, so whatever touches
 * it asks RunningSong first.
 */
#include <algorithm>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/core/Numbers.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "engine/services/Device.h"
#include "engine/services/Phone.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/GameStatic.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/foundation/widgets/CheckBoxAnimation.h"
#include "game/hud/GameUI.h"
#include "game/online/SongDataLoaderController.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/AudioDeviceUtil.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"
#include "game/selection/AdjustTapAreaPositionController.h"

namespace {

// The index of the player's own place in tapAreaPositionNames_, and also the stored value of that
// choice.
constexpr int kOwnTapAreaPosition = 3;
constexpr int kDebugTaps = 5;
const std::string kBluetooth = "bluetooth";
// The position in this list is the quality level that is stored and given to the screen.
const std::vector<std::string> kQualityNames = {"VERY LOW", "LOW", "MEDIUM", "HIGH"};

// Returns the new state, so a caller can store a switch and pass it on in one step.
bool Turn(const Setting<bool>& setting) {
  setting = !setting;
  return setting;
}

// The remainder of a negative number is negative in C++, hence the second step: -1 of 4 gives (-1
// + 4) % 4 = 3, and 4 of 4 gives 0. The count must not be 0.
int Wrapped(int index, int count) { return (index % count + count) % count; }

// Labels are optional; one that isn't set is passed over.
void Write(const Ref<Text>& label, const std::string& text) {
  if (label) label->text = text;
}

}  // namespace

// Null when no song is loaded, as when the screen is opened from the menu.
GameController* SettingController::RunningSong() {
  return GameStatic::ins ? GameStatic::ins->gameController.Get() : nullptr;
}

// ---- Opened and closed -------------------------------------------------------------------------------

void SettingController::Enable() {
  // Kept so that Disable can tell what changed while the screen was open.
  deviceNoteDelayOnOpen_ = GetTimeNoteDelay();
  bluetoothNoteDelayOnOpen_ = GetTimeNoteDelay(kBluetooth);
  languageOnOpen_ = CurrentLanguage;
  SelectConnectedOutput();
}

void SettingController::Start() {
  // Compares with the last option only, so the options must stand in rising order.
  if (maxFPS() > fpsOptions_.back()) fpsOptions_.push_back(maxFPS());
  const auto option = std::find(fpsOptions_.begin(), fpsOptions_.end(), FPS());
  // -1 stands for a stored rate that isn't among the options; the two step methods rely on it.
  fpsOptionIndex_ = option == fpsOptions_.end() ? -1 : int(option - fpsOptions_.begin());
  // Settles the names before RefreshAllControls looks one up. A choice of the player's own place
  // without a usable position goes back to the configured one.
  if (HasCustomTapAreaPosition()) {
    RememberCustomTapAreaPosition();
  } else if (TapAreaPositionSetting == kOwnTapAreaPosition) {
    TapAreaPositionSetting = GameConfig::TAP_AREA_POS_SETTING;
  }
  RefreshAllControls();
}

void SettingController::RefreshAllControls() {
  // Each switch is copied as a plain Setting, which is enough, since key and fallback are all that
  // reading it takes.
  const std::pair<Ref<CheckBoxAnimation>, Setting<bool>> boxes[] = {
      {settingSFX, isSfxOn},
      {settingMusic, isBgMusicOn},
      {settingVibration, isVibration},
      {settingOpponentNote, isDisplayOpNote},
      {settingShowRating, IsShowRating},
      {settingShowCombo, IsShowCombo},
      {settingShowNoteSplash, IsShowNoteSplash},
      {settingShowFlashLight, isFlashLightEnable},
      {settingShowCameraEffect, IsCameraEffectEnable},
      {settingShowFPS, IsShowFPS},
      {settingShowSongLength, IsShowSongLength},
      {settingShowHUD, IsShowHUD},
      {settingGunSFX, IsGunSFXOn},
      {settingCombineNote, IsCombineNote},
      {settingTapAreaTransparent, TapAreaTransparentEnabled},
      {settingMultiNoteHitEffect, MultiNoteHitEffectEnable},
      {settingTouchEffectRepeating, IsTouchEffectRepeatingEnable},
  };
  for (const auto& [box, setting] : boxes)
    if (box) box->Init(setting);

  // Fills in the delay text and the tint of the output buttons too.
  SelectConnectedOutput();
  Write(txtTilesHopPlayerSensitivity, ToText(PlayerSensitivity));
  RefreshQuality();
  Write(txtFPSSetting, std::to_string(FPS()));
  RefreshTapAreaPosition();
  OnUpdateLanguageText();
  OnUpdateServerText();
  OnUpdateVolumeUI(VolumeLevel);
  ShowZoom(txtCommonMapZoomSetting, CommonMapZoom);
  const GameController* song = RunningSong();
  if (song) ShowZoom(txtCurrentMapZoomSetting, GetMapZoomSetting(song->songID));
  // The zoom of a single song has meaning only while one is loaded.
  if (currentMapZoomRow) currentMapZoomRow->SetActive(song != nullptr);
  if (scrollRect) scrollRect->SetVerticalPosition(1);
}

void SettingController::Disable() {
  // The song took its values earlier, so it has to load delay, HUD and map size again before play
  // goes on.
  if (GameController* song = RunningSong()) {
    song->LoadNoteTimeDelayConfig();
    if (song->gameUI) song->gameUI->ApplySetting();
    song->UpdateMapSize();
  }
  // Labels on this screen already changed with each step; the rest of the scene is done once,
  // here, and only if the language really differs. It is skipped when the engine is stopping.
  if (languageOnOpen_ != CurrentLanguage && Engine::IsRunning())
    for (auto* label : Scenes::FindAll<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
  ReportNoteDelay();
}

void SettingController::ReportNoteDelay() const {
  const auto report = [](const std::string& output, float delay) {
    Analytics::Design("AdjustLatency:" + Device().model + ":" + output, float(RoundToInt(delay)));
  };
  // At most one report is sent: when both delays changed, the return leaves only that of the
  // device.
  if (const float delay = GetTimeNoteDelay(); delay != deviceNoteDelayOnOpen_) return report("device", delay);
  if (const float delay = GetTimeNoteDelay(kBluetooth); delay != bluetoothNoteDelayOnOpen_)
    report(kBluetooth, delay);
}

// ---- Switches ----------------------------------------------------------------------------------------

void SettingController::OnSfxClick() { AudioManager2::Instance()->EffectOn(Turn(isSfxOn)); }
// Music follows at once, since Turn hands back the state just stored.
void SettingController::OnBgMusicClick() { AudioManager2::Instance()->MusicOn(Turn(isBgMusicOn)); }
void SettingController::OnVibrationClick() { Phone::SetVibration(Turn(isVibration)); }
void SettingController::OnDisPlayOpNoteClick() { Turn(isDisplayOpNote); }
void SettingController::OnShowRatingClick() { Turn(IsShowRating); }
void SettingController::OnShowComboClick() { Turn(IsShowCombo); }
void SettingController::OnShowNoteSplashClick() { Turn(IsShowNoteSplash); }
void SettingController::OnShowFPSClick() { Turn(IsShowFPS); }
void SettingController::OnShowSongLengthClick() { Turn(IsShowSongLength); }
void SettingController::OnShowHUDClick() { Turn(IsShowHUD); }
void SettingController::OnGunSFXClick() { Turn(IsGunSFXOn); }
void SettingController::OnTouchEffectRepeatingClick() { Turn(IsTouchEffectRepeatingEnable); }
void SettingController::OnShowFlashLightClick() { Turn(isFlashLightEnable); }
void SettingController::OnShowCameraEffectClick() { Turn(IsCameraEffectEnable); }
void SettingController::OnCombineNoteClick() { Turn(IsCombineNote); }
// Any value other than 1 becomes 1, so the direction stays 0 or 1.
void SettingController::OnNoteDirectionClick() { CurrentNoteDirection = CurrentNoteDirection == 1 ? 0 : 1; }

void SettingController::OnTapAreaTransparentClick() {
  Turn(TapAreaTransparentEnabled);
  // The switch is stored first, so the song finds the new state if it reads the setting.
  if (GameController* song = RunningSong()) song->SetTapAreaTransparent();
}

void SettingController::OnMultiNoteHitEffectClick() {
  Turn(MultiNoteHitEffectEnable);
  const GameController* song = RunningSong();
  // Level data may not be there yet even when a song is, so each link is checked.
  if (song && song->musicController && song->musicController->levelData)
    song->musicController->levelData->SetupNoteMainOrSub();
}

// ---- Sound and device --------------------------------------------------------------------------------

void SettingController::StepVolume(int by) {
  // Stops at both ends instead of wrapping round, unlike quality and language.
  VolumeLevel = std::clamp(VolumeLevel + by, 0, 10);
  OnUpdateVolumeUI(VolumeLevel);
  // Set before ApplyVolume, which sends this value and doesn't read the level.
  CurrentVolume = VolumeLevel / 10.f;
  ApplyVolume();
}
void SettingController::OnUpdateVolumeUI(int level) {
  // Level 7 lights the icons 0 to 6; level 0 lights none.
  for (int i = 0; i < int(volumeIcons.size()); ++i) volumeIcons[i]->SetActive(i < level);
}

void SettingController::StepQuality(int by) {
  // Steps past either end come round again: from HIGH up to VERY LOW, and from VERY LOW down to
  // HIGH.
  Quality = Wrapped(Quality + by, int(kQualityNames.size()));
  RefreshQuality();
}
void SettingController::RefreshQuality() {
  const int level = std::clamp(int(Quality), 0, int(kQualityNames.size()) - 1);
  if (txtQualitySetting) SetTranslatedText(*txtQualitySetting, kQualityNames[level]);
  // Applied here, so both opening the screen and stepping bring the stored level into force.
  Screen::SetQualityLevel(level);
}

void SettingController::OnIncreaseFPS() {
  // From -1, a rate that isn't an option, this goes to the first one.
  fpsOptionIndex_ = Wrapped(fpsOptionIndex_ + 1, int(fpsOptions_.size()));
  ApplyFpsOption();
}
void SettingController::OnDecreaseFPS() {
  // Both 0 and -1 go to the last option. Wrapped would turn -1 - 1 into the last but one and skip
  // it.
  fpsOptionIndex_ = fpsOptionIndex_ > 0 ? fpsOptionIndex_ - 1 : int(fpsOptions_.size()) - 1;
  ApplyFpsOption();
}
// Needs a valid index, which both callers have just set. The rate must be stored before SetFPS,
// which reads it back.
void SettingController::ApplyFpsOption() {
  StoreFPS(fpsOptions_[fpsOptionIndex_]);
  Write(txtFPSSetting, std::to_string(FPS()));
  SetFPS();
}

void SettingController::StepLanguage(int by) {
  // The new language is stored before the labels are refreshed, because CurrentLanguageName looks
  // up the stored index.
  CurrentLanguage = Wrapped(CurrentLanguage + by, int(GameConfig::LANGUAGES_CODE.size()));
  OnUpdateLanguageText();
}
void SettingController::OnUpdateLanguageText() {
  Write(txtLanguageSetting, CurrentLanguageName());
  // Only labels below this screen, hidden ones included; Disable sees to the others.
  for (auto* label : Object()->GetAllInChildren<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
}

// Stores and shows the choice; nothing is reconnected or loaded here.
void SettingController::OnNextServer() {
  Turn(IsUseMainServer);
  OnUpdateServerText();
}
void SettingController::OnUpdateServerText() { Write(txtServerSetting, IsUseMainServer ? "S1" : "S2"); }

// ---- Height of the tap line --------------------------------------------------------------------------

void SettingController::StepTapAreaPosition(int by) {
  // The number of names decides the choices: once there are four, a step up from 2 reaches the
  // player's own place, and the next returns to 0.
  TapAreaPositionSetting = Wrapped(TapAreaPositionSetting + by, int(tapAreaPositionNames_.size()));
  RefreshTapAreaPosition();
}

// In a song that is paused behind the screen the line moves at once, and the notes with it.
void SettingController::RefreshTapAreaPosition() {
  const int place = TapAreaPositionSetting;
  if (txtTapAreaPositionSetting && place >= 0 && place < int(tapAreaPositionNames_.size()))
    SetTranslatedText(*txtTapAreaPositionSetting, tapAreaPositionNames_[place]);

  float y = TapAreaPosition();
  // Songs for which IsHasNoteDownToUp holds keep their line, and only the label changes.
  if (GameController* song = RunningSong(); song && !song->IsHasNoteDownToUp()) {
    song->LoadTapAreaPositionConfig();
    song->UpdateTapAreaPosition(0.5f);
    // The song's own result replaces the general one, so the shift below is measured from where
    // its line really is.
    y = song->CalculateTapAreaPositionY();
    // Boxes move by the difference: from -2 to -1.5 is a shift of 0.5. A last height of 0 means
    // that none is known yet, so nothing moves.
    if (lastTapAreaY_ != 0) song->UpdateBoxPosition(y - lastTapAreaY_);
  }
  lastTapAreaY_ = y;
}

void SettingController::OnShowCustomTapAreaPositionScreen() {
  // Made on first use and kept, so later openings show the same screen.
  if (!adjustTapAreaScreen_) {
    adjustTapAreaScreen_ = Instantiate(
        Resources::Load<AdjustTapAreaPositionController>("Prefabs/SettingAdjustTapAreaPositionScreen"));
    // Set before the screen is shown, as its Apply does nothing without this link.
    adjustTapAreaScreen_->settingController = this;
  }
  adjustTapAreaScreen_->Object()->SetActive(true);
}

// The order matters: the position is stored before its name is made from it, and the fourth name
// must exist before the refresh looks up index 3.
void SettingController::OnUpdateCustomTapAreaPosition(float y) {
  SetCustomTapAreaPosition(y);
  RememberCustomTapAreaPosition();
  TapAreaPositionSetting = kOwnTapAreaPosition;
  RefreshTapAreaPosition();
}

void SettingController::RememberCustomTapAreaPosition() {
  // Sizes the list to exactly four, so a repeated call replaces the last name and adds no other.
  tapAreaPositionNames_.resize(kOwnTapAreaPosition + 1);
  tapAreaPositionNames_.back() = ToText(CustomTapAreaPosition());
}

// ---- Stage and play ----------------------------------------------------------------------------------

void SettingController::StepCommonMapZoom(float by) {
  CommonMapZoom = std::max(0.f, CommonMapZoom + by);
  ShowZoom(txtCommonMapZoomSetting, CommonMapZoom);
}
void SettingController::StepCurrentMapZoom(float by) {
  const GameController* song = RunningSong();
  if (!song) return;
  // The first step starts from the common zoom and gives the song its own, so it no longer follows
  // the common one. A step of -0.1 from 0.1 stores 0, yet reads back as 0.1, the lowest zoom.
  SetMapZoomSetting(song->songID, std::max(0.f, GetMapZoomSetting(song->songID) + by));
  ShowZoom(txtCurrentMapZoomSetting, GetMapZoomSetting(song->songID));
}
void SettingController::ShowZoom(Ref<Text> label, float zoom) { Write(label, WithDecimals(zoom, 1)); }

void SettingController::StepSensitivity(float by) {
  // Rounding keeps small float errors from adding up over many steps.
  PlayerSensitivity = float(RoundTo(std::clamp(PlayerSensitivity + by, 0.5f, 10.f), 1));
  Write(txtTilesHopPlayerSensitivity, ToText(PlayerSensitivity));
}

// ---- Delay of the notes ------------------------------------------------------------------------------

void SettingController::StepDelayTime(int by) {
  const float most = float(GameConfig::MAX_LATENCY_AUDIO_TIME);
  const std::string& output = CurrentAudioOutputDeviceSelected;
  // Each output keeps its own delay, and only that of the selected one changes. It may be
  // negative, down to minus the maximum.
  SetTimeNoteDelay(std::clamp(GetTimeNoteDelay(output) + by, -most, most), output);
  UpdateDelayTimeText();
}
void SettingController::UpdateDelayTimeText() {
  Write(txtDelayTime, ToText(GetTimeNoteDelay(CurrentAudioOutputDeviceSelected)) + "ms");
}

// Overrides an output picked by hand whenever the screen is enabled or refreshed. With adjustment
// switched off it is the device's own speaker, even when bluetooth is connected.
void SettingController::SelectConnectedOutput() {
  const bool isBluetooth = GameConfig::ADJUST_LATENCY_ENABLE >= 1 && AudioDeviceUtil::IsBluetoothOutput();
  SelectOutput(isBluetooth ? kBluetooth : "");
}
void SettingController::SelectOutput(const std::string& output) {
  // Comes first, because the tint and the delay text below both read it.
  CurrentAudioOutputDeviceSelected = output;
  UpdateAudioOutputDeviceSelected();
  UpdateDelayTimeText();
}
void SettingController::UpdateAudioOutputDeviceSelected() {
  const auto tint = [](const Ref<Image>& button, const std::string& output) {
    // Compared with the selected name, so at most one of the two buttons is green.
    const bool isSelected = output == CurrentAudioOutputDeviceSelected;
    if (button) button->color = isSelected ? Color{0, 1, 0, 1} : Color{1, 1, 1, 1};
  };
  tint(buttonInternalSpeaker, "");
  tint(buttonHeadphones, kBluetooth);
}

// ---- Data --------------------------------------------------------------------------------------------

void SettingController::OClearCachedDataButtonClicked() {
  // Clears downloads and the times kept with them; unlike OnClearData it doesn't wipe the
  // preferences as a whole.
  Files::DeleteFolder(Files::Data() + "/CloudBannerImage");
  LevelController::ins->ClearAllCachedSongAssets();
  SelectedCharacterResource::Instance()->DeleteAllDownloadedAssetFiles();
  PlayerStorage::SetSongDataCachedTime({});
  PlayerStorage::SetSongDataAdsCachedTime({});
  ToastManager::Instance()->showToast(Translated("Successfully"));
}

void SettingController::OnClearData() { Preferences::DeleteAll(); }

void SettingController::AskToClearData() {
  // Data is wiped before the home scene loads, so that the scene starts without the old
  // preferences.
  const auto clear = Bind([this] {
    CommonPopup::ins()->Hide();
    OnClearData();
    OnRestartApp();
  });
  CommonPopup::ins()->Show(
      Translated("Start from scratch"),
      Translated("All scores, coins, songs and settings will be lost. Are you sure?"),
      // The first choice is the lit one.
      {{Translated("No"), [] { CommonPopup::ins()->Hide(); }}, {Translated("Yes"), clear}}, true);
}

void SettingController::OnRestartApp() {
  if (auto* loader = SongDataLoaderController::ins.Get()) {
    // Only the scene is loaded anew, not the process, so the marks of started and finished
    // downloads have to be taken back by hand.
    loader->isStartDownloadSongData = loader->isDownloadedSongData = false;
    loader->isStartDownloadSongDataAds = loader->isDownloadedSongDataAds = false;
  }
  Scenes::Load(SceneController::SCENE_HOME);
}

void SettingController::OnClickEnableDebugMode() {
  // Taps count only while the configuration allows debug mode. Four return here; the fifth goes
  // on.
  if (GameConfig::DEBUG_MODE_ENABLE < 1 || ++debugTapCount_ < kDebugTaps) return;
  ToastManager::Instance()->showToast(Translated("Debug mode enabled!"));
  SaveStore::isDebugMode = true;
  Scenes::Load(SceneController::SCENE_HOME);
}
