/*
 * Shows the player's settings and puts changes into effect. A handler typically stores the new
 * value, renews its label and passes it on to the sound, the display or the song that is paused
 * behind. Enable remembers the delays and selects the connected output, Start mends options that
 * don't fit and fills the labels, and Disable lets the running song take over what changed. Note
 * delays are stored by output, and the controls here go by CurrentAudioOutputDeviceSelected.
 * Clearing the data ends with a return to the home scene, so that it starts from the cleared
 * state.
 */
#include "game/settings/SettingScreen.h"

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
#include "game/catalogue/skins/SelectedSkins.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/catalogue/songs/SongDataLoaderController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/text/TextTranslatorUI.h"
#include "game/hud/GameUI.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/play/song/LevelData.h"
#include "game/save/AudioDeviceUtil.h"
#include "game/save/PlayerStorage.h"
#include "game/save/SaveStore.h"
#include "game/settings/AdjustTapAreaPositionController.h"
#include "game/settings/PlayerProgress.h"

REGISTER(SettingScreen);

namespace {

// The index of the player's own height among the names, which has an entry there only after
// RememberCustomTapAreaPosition.
constexpr int kOwnTapAreaPosition = 3;
constexpr int kDebugTaps = 5;
const std::string kBluetooth = "bluetooth";
const std::vector<std::string> kQualityNames = {"VERY LOW", "LOW", "MEDIUM", "HIGH"};

// Is there anything that could come from either of them?
bool HasTwoServers() {
  return LevelController::ins &&
         std::ranges::any_of(LevelController::ins->listAllSongs, [](const SongPtr& song) {
           // One and the same song must have both addresses; two songs with one each don't count.
           return !song->AssetUrl().empty() && !song->BackupAssetUrl().empty();
         });
}

// The remainder of a negative number is negative in C++, hence the second round: -1 of 4 gives 3,
// and 4 of 4 gives 0. The count must not be 0.
int Wrapped(int index, int count) { return (index % count + count) % count; }

void Write(const Ref<Text>& label, const std::string& text) {
  // A layout may leave a label out.
  if (label) label->text = text;
}

}  // namespace

// ---- Opened and closed -------------------------------------------------------------------------------

void SettingScreen::Enable() {
  // ReportNoteDelay compares with these when the screen closes.
  deviceNoteDelayOnOpen_ = GetTimeNoteDelay();
  bluetoothNoteDelayOnOpen_ = GetTimeNoteDelay(kBluetooth);
  // Taken as already shown, so the labels elsewhere are renewed only after a change.
  languageShown_ = CurrentLanguage;
  SelectConnectedOutput();
}

void SettingScreen::Start() {
  // A display that is faster than the last option adds its own rate at the end.
  if (maxFPS() > fpsOptions_.back()) fpsOptions_.push_back(maxFPS());
  const auto option = std::find(fpsOptions_.begin(), fpsOptions_.end(), FPS());
  // -1 stands for a stored rate that is no option. From there a step up leads to the first option
  // and a step down to the last.
  fpsOptionIndex_ = option == fpsOptions_.end() ? -1 : int(option - fpsOptions_.begin());
  // Comes before the refresh, which reads the names. If the own height is chosen but none is
  // stored, the default position takes its place.
  if (HasCustomTapAreaPosition()) {
    RememberCustomTapAreaPosition();
  } else if (TapAreaPositionSetting == kOwnTapAreaPosition) {
    TapAreaPositionSetting = GameConfig::TAP_AREA_POS_SETTING;
  }
  RefreshAllControls();
}

void SettingScreen::RefreshAllControls() {
  SelectConnectedOutput();
  Write(txtTilesHopPlayerSensitivity, ToText(PlayerSensitivity));
  RefreshQuality();
  Write(txtFPSSetting, std::to_string(FPS()));
  RefreshTapAreaPosition();
  OnUpdateLanguageText();
  OnUpdateServerText();
  OnUpdateVolumeUI(VolumeLevel);
  ShowZoom(txtCommonMapZoomSetting, CommonMapZoom);
  const GameController* song = GameController::RunningSong();
  if (song) ShowZoom(txtCurrentMapZoomSetting, GetMapZoomSetting(song->songID));
  // The zoom of a single map makes sense only with a song behind the screen.
  if (currentMapZoomRow) currentMapZoomRow->SetActive(song != nullptr);
  if (scrollRect) scrollRect->SetVerticalPosition(1);
}

void SettingScreen::Disable() {
  if (GameController* song = GameController::RunningSong()) {
    // The song reads its delay here, so that what was set on this screen counts when play goes on.
    song->LoadNoteTimeDelayConfig();
    if (song->gameUI) song->gameUI->ApplySetting();
    song->camera.UpdateMapSize();
  }
  ReportNoteDelay();
}

void SettingScreen::ReportNoteDelay() const {
  const auto report = [](const std::string& output, float delay) {
    Analytics::Design("AdjustLatency:" + Device().model + ":" + output, float(RoundToInt(delay)));
  };
  // One report for each closing at most: a changed delay of the device goes first, and the
  // Bluetooth one is looked at only if that is unchanged.
  if (const float delay = GetTimeNoteDelay(); delay != deviceNoteDelayOnOpen_) return report("device", delay);
  if (const float delay = GetTimeNoteDelay(kBluetooth); delay != bluetoothNoteDelayOnOpen_)
    report(kBluetooth, delay);
}

// ---- Switches ----------------------------------------------------------------------------------------

bool SettingScreen::Turn(const Setting<bool>& setting) {
  // Assigning through the const reference works because the setting is a handle to the value. The
  // new state is returned for the caller to pass on.
  setting = !setting;
  return setting;
}

void SettingScreen::OnSfxClick() { AudioManager2::Instance()->EffectOn(Turn(isSfxOn)); }
void SettingScreen::OnBgMusicClick() { AudioManager2::Instance()->MusicOn(Turn(isBgMusicOn)); }
void SettingScreen::OnVibrationClick() { Phone::SetVibration(Turn(isVibration)); }

void SettingScreen::OnTapAreaTransparentClick() {
  Turn(TapAreaTransparentEnabled);
  if (GameController* song = GameController::RunningSong()) song->SetTapAreaTransparent();
}

void SettingScreen::OnMultiNoteHitEffectClick() {
  Turn(MultiNoteHitEffectEnable);
  const GameController* song = GameController::RunningSong();
  if (song && song->musicController && song->musicController->levelData)
    song->musicController->levelData->SetupNoteMainOrSub();
}

// ---- Sound and device --------------------------------------------------------------------------------

void SettingScreen::StepVolume(int by) {
  // Level 7 gives a volume of 0.7 and lights the icons 0 to 6. The steps stop at both ends instead
  // of wrapping round.
  VolumeLevel = std::clamp(VolumeLevel + by, 0, 10);
  OnUpdateVolumeUI(VolumeLevel);
  CurrentVolume = VolumeLevel / 10.f;
  ApplyVolume();
}
void SettingScreen::OnUpdateVolumeUI(int level) {
  for (int i = 0; i < int(volumeIcons.size()); ++i) volumeIcons[i]->SetActive(i < level);
}

void SettingScreen::StepQuality(int by) {
  Quality = Wrapped(Quality + by, int(kQualityNames.size()));
  RefreshQuality();
}
void SettingScreen::RefreshQuality() {
  // The stored number may lie outside the names, so it is limited before it serves as an index.
  const int level = std::clamp(int(Quality), 0, int(kQualityNames.size()) - 1);
  if (txtQualitySetting) SetTranslatedText(*txtQualitySetting, kQualityNames[level]);
  Screen::SetQualityLevel(level);
}

void SettingScreen::OnIncreaseFPS() {
  fpsOptionIndex_ = Wrapped(fpsOptionIndex_ + 1, int(fpsOptions_.size()));
  ApplyFpsOption();
}
void SettingScreen::OnDecreaseFPS() {
  // Wrapped wouldn't do here: from -1 it would get -2, which with three options is the second and
  // not the last.
  fpsOptionIndex_ = fpsOptionIndex_ > 0 ? fpsOptionIndex_ - 1 : int(fpsOptions_.size()) - 1;
  ApplyFpsOption();
}
void SettingScreen::ApplyFpsOption() {
  StoreFPS(fpsOptions_[fpsOptionIndex_]);
  // Reads the rate back, so the label shows what was stored.
  Write(txtFPSSetting, std::to_string(FPS()));
  SetFPS();
}

void SettingScreen::StepLanguage(int by) {
  CurrentLanguage = Wrapped(CurrentLanguage + by, int(GameConfig::LANGUAGES_CODE.size()));
  OnUpdateLanguageText();
}
// At once, and everywhere: what opens from here lies beside this screen.
void SettingScreen::OnUpdateLanguageText() {
  Write(txtLanguageSetting, CurrentLanguageName());
  // Refreshes come here without a change of language, too, and needn't search the scenes for
  // labels.
  if (languageShown_ == CurrentLanguage) return;
  languageShown_ = CurrentLanguage;
  for (auto* label : Scenes::FindAll<TextTranslatorUI>(true)) label->OnUpdateTextLandguage();
}

void SettingScreen::OnNextServer() {
  Turn(IsUseMainServer);
  OnUpdateServerText();
}
void SettingScreen::OnUpdateServerText() {
  if (!txtServerSetting) return;
  txtServerSetting->text = IsUseMainServer ? "S1" : "S2";
  // The whole row goes when no song offers a choice of servers.
  txtServerSetting->Object()->Parent()->SetActive(HasTwoServers());
}

// ---- Height of the tap line --------------------------------------------------------------------------

void SettingScreen::StepTapAreaPosition(int by) {
  // The count is that of the names, so the own height turns up among the steps once it has been
  // remembered.
  TapAreaPositionSetting = Wrapped(TapAreaPositionSetting + by, int(tapAreaPositionNames_.size()));
  RefreshTapAreaPosition();
}

// In a song that is paused behind the screen the line moves at once, and the notes with it.
void SettingScreen::RefreshTapAreaPosition() {
  const int place = TapAreaPositionSetting;
  if (txtTapAreaPositionSetting && place >= 0 && place < int(tapAreaPositionNames_.size()))
    SetTranslatedText(*txtTapAreaPositionSetting, tapAreaPositionNames_[place]);

  float y = TapAreaPosition();
  if (GameController* song = GameController::RunningSong(); song && !song->IsHasNoteDownToUp()) {
    // The order matters: the song loads the new position and moves its line, and after that the
    // height is asked for. The notes then move by the difference: from 200 to 260 they go by 60.
    song->LoadTapAreaPositionConfig();
    song->UpdateTapAreaPosition(0.5f);
    y = song->HeightOfRow();
    // 0 means that no height has been noted yet. The first refresh therefore leaves the notes
    // where they are.
    if (lastTapAreaY_ != 0) song->UpdateBoxPosition(y - lastTapAreaY_);
  }
  // Noted without a song as well, as the height from which the next change is measured.
  lastTapAreaY_ = y;
}

void SettingScreen::OnShowCustomTapAreaPositionScreen() {
  // Made at the first use and then kept for the next time.
  if (!adjustTapAreaScreen_) {
    adjustTapAreaScreen_ = Instantiate(
        Resources::Load<AdjustTapAreaPositionController>("Prefabs/SettingAdjustTapAreaPositionScreen"));
    adjustTapAreaScreen_->settingController = this;
  }
  adjustTapAreaScreen_->Object()->SetActive(true);
}

void SettingScreen::OnUpdateCustomTapAreaPosition(float y) {
  SetCustomTapAreaPosition(y);
  // The name has to be in the list before the position is selected, as the refresh looks it up by
  // index.
  RememberCustomTapAreaPosition();
  TapAreaPositionSetting = kOwnTapAreaPosition;
  RefreshTapAreaPosition();
}

void SettingScreen::RememberCustomTapAreaPosition() {
  // Sets the size instead of appending, so a second call replaces the old height and adds no
  // further entry.
  tapAreaPositionNames_.resize(kOwnTapAreaPosition + 1);
  tapAreaPositionNames_.back() = std::to_string(RoundToInt(CustomTapAreaPosition()));
}

// ---- Stage and play ----------------------------------------------------------------------------------

void SettingScreen::StepCommonMapZoom(float by) {
  // Zoom has a lower limit of 0 and no upper one.
  CommonMapZoom = std::max(0.f, CommonMapZoom + by);
  ShowZoom(txtCommonMapZoomSetting, CommonMapZoom);
}
void SettingScreen::StepCurrentMapZoom(float by) {
  const GameController* song = GameController::RunningSong();
  if (!song) return;
  // Stored under the song's ID, so other songs keep their own zoom.
  SetMapZoomSetting(song->songID, std::max(0.f, GetMapZoomSetting(song->songID) + by));
  ShowZoom(txtCurrentMapZoomSetting, GetMapZoomSetting(song->songID));
}
void SettingScreen::ShowZoom(Ref<Text> label, float zoom) { Write(label, WithDecimals(zoom, 1)); }

void SettingScreen::StepSensitivity(float by) {
  // Rounded after the limits are applied, or repeated steps would leave float remainders in the
  // value and its label.
  PlayerSensitivity = float(RoundTo(std::clamp(PlayerSensitivity + by, 0.5f, 10.f), 1));
  Write(txtTilesHopPlayerSensitivity, ToText(PlayerSensitivity));
}

// ---- Delay of the notes ------------------------------------------------------------------------------

void SettingScreen::StepDelayTime(int by) {
  const float most = float(GameConfig::MAX_LATENCY_AUDIO_TIME);
  const std::string& output = CurrentAudioOutputDeviceSelected;
  // Limited in both directions like the calibration screen does it. If the most were 500, a step
  // of 10 from 495 would store 500.
  SetTimeNoteDelay(std::clamp(GetTimeNoteDelay(output) + by, -most, most), output);
  UpdateDelayTimeText();
}
void SettingScreen::UpdateDelayTimeText() {
  Write(txtDelayTime, ToText(GetTimeNoteDelay(CurrentAudioOutputDeviceSelected)) + "ms");
}

void SettingScreen::SelectConnectedOutput() {
  // With the latency feature switched off in the configuration, Bluetooth is ignored and the
  // device's own delay is used.
  const bool isBluetooth = GameConfig::ADJUST_LATENCY_ENABLE >= 1 && AudioDeviceUtil::IsBluetoothOutput();
  SelectOutput(isBluetooth ? kBluetooth : "");
}
void SettingScreen::SelectOutput(const std::string& output) {
  // Set first, since the buttons' colours and the delay text are both worked out from it.
  CurrentAudioOutputDeviceSelected = output;
  UpdateAudioOutputDeviceSelected();
  UpdateDelayTimeText();
}
void SettingScreen::UpdateAudioOutputDeviceSelected() {
  const auto tint = [](const Ref<Image>& button, const std::string& output) {
    const bool isSelected = output == CurrentAudioOutputDeviceSelected;
    if (button) button->color = isSelected ? Color{0, 1, 0, 1} : Color{1, 1, 1, 1};
  };
  tint(buttonInternalSpeaker, "");
  tint(buttonHeadphones, kBluetooth);
}

// ---- Data --------------------------------------------------------------------------------------------

void SettingScreen::OClearCachedDataButtonClicked() {
  Files::DeleteFolder(Files::Data() + "/CloudBannerImage");
  LevelController::ins->ClearAllCachedSongAssets();
  SelectedCharacterResource::Instance()->DeleteAllDownloadedAssetFiles();
  for (SelectedSkin* skins : AllSelectedSkins()) skins->DeleteAllDownloadedAssetFiles();
  // The times go with the files, so that no record of an earlier load is left.
  PlayerStorage::SetSongDataCachedTime({});
  PlayerStorage::SetSongDataAdsCachedTime({});
  ToastManager::Tell("Successfully");
}

void SettingScreen::OnClearData() {
  // The stored keys go first. ForgetProgress then saves that, empties the lists that are kept in
  // files and resets the objects that still hold progress in memory.
  Preferences::DeleteAll();
  ForgetProgress();
}

void SettingScreen::AskToClearData() {
  const auto clear = [this] {
    OnClearData();
    // Follows the clearing, so the home scene loads after the old progress is gone.
    OnRestartApp();
  };
  CommonPopup::Ask(Translated("Start from scratch"),
                   Translated("All scores, coins, songs and settings will be lost. Are you sure?"),
                   Bind(clear), true);
}

void SettingScreen::OnRestartApp() {
  if (auto* loader = SongDataLoaderController::ins.Get()) {
    // With neither flag set, the loader counts its data as not asked for and not there. The same
    // goes for the ads' data below.
    loader->isStartDownloadSongData = loader->isDownloadedSongData = false;
    loader->isStartDownloadSongDataAds = loader->isDownloadedSongDataAds = false;
  }
  Scenes::Load(SceneController::SCENE_HOME);
}

void SettingScreen::OnClickEnableDebugMode() {
  // The switch in the configuration is tested first, so taps aren't counted while it is off. Four
  // taps do nothing, and the fifth gets through.
  if (GameConfig::DEBUG_MODE_ENABLE < 1 || ++debugTapCount_ < kDebugTaps) return;
  ToastManager::Tell("Debug mode enabled!");
  // Set before the home scene loads, so that it is already in force there.
  SaveStore::isDebugMode = true;
  Scenes::Load(SceneController::SCENE_HOME);
}
