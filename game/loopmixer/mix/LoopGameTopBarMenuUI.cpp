/*
 * Shows the recording buttons, the time and the menu above a mix, and hands clicks on to the scene
 * and the recorder. Start picks the first view; from then on the handlers lead from the offer to
 * the recording, to the finished take, and from there to its preview, to the saved view or back to
 * the offer. Each view is set through ShowOnly. Frame shows the recorder's time and ends a
 * recording that reaches the limit.
 */
#include "game/loopmixer/mix/LoopGameTopBarMenuUI.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"

REGISTER(LoopGameTopBarMenuUI);

namespace {

MusicLoopGameController& Scene() { return *MusicLoopGameController::instance; }
LoopGameActionTrackingController& Recorder() { return *LoopGameActionTrackingController::Instance(); }

// Lets callers name objects that a layout may not have.
void Show(const Ref<SceneObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}

std::string SongId() { return Scene().currentSong ? Scene().currentSong->id : ""; }

std::string MinutesAndSeconds(float time) {
  // Fractions are cut off, not rounded: 75.9 seconds read 01:15.
  const int seconds = TruncToInt(time);
  const auto padded = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
  return padded(seconds / 60) + ":" + padded(seconds % 60);
}

}  // namespace

void LoopGameTopBarMenuUI::Start() {
  const LevelController* level = LevelController::ins.Get();
  const SongPtr song = Scene().currentSong;
  Show(buttonRotateScreen, song && song->IsGameModeAvailable(GameMode::FreePlayLandscape));
  Show(topBarMenu, false);
  Show(listIconAds, false);
  const bool hasPreview =
      level && LoopGameActionTrackingController::HasRecordedData(level->previewRecordedData.get());
  Show(recordBarMenu, false);
  // The empty list hides every recording button and the time.
  if (!LoopGameActionTrackingController::IsRecordActionTrackingEnable()) return ShowOnly({});
  // What `turned` holds goes before a waiting preview. Within it a running recording comes first,
  // then a saved one, then one that is not saved yet.
  const auto& turned = Scene().turned;
  if (turned && turned->isRecording) return ShowOnly({buttonStopRecord}, true);
  if (turned && turned->isSaved) return ShowSaved();
  if (turned && !turned->recorded.empty()) return ShowRecorded();
  if (!hasPreview) return OfferToRecord();
  Show(recordBarMenu, true);
  ShowOnly({buttonStopPreviewRecord}, true);
}

void LoopGameTopBarMenuUI::Frame() {
  if (Recorder().isTracking) {
    const float limit = float(GameConfig::MAX_TIME_RECORD);
    ShowTime(limit);
    // Goes the same way as the stop button, but without its check for the shortest time.
    if (Recorder().currentTime >= limit) EndRecording();
  } else if (Recorder().isReplaying) {
    ShowTime(Recorder().maxTime);
  }
}

void LoopGameTopBarMenuUI::ShowTime(float limit) {
  // The clock may pass the limit within a frame, so it is capped: at 61.2 with a limit of 60 the
  // text is 01:00/01:00.
  if (timeRecordTxt)
    timeRecordTxt->text =
        MinutesAndSeconds(std::min(Recorder().currentTime, limit)) + "/" + MinutesAndSeconds(limit);
}

void LoopGameTopBarMenuUI::ShowOnly(std::initializer_list<Ref<SceneObject>> buttons, bool time) {
  // Goes through all the buttons, so those of the view before disappear without the caller naming
  // them.
  for (const auto& button : {buttonRecord, buttonStopRecord, buttonPreviewRecord, buttonStopPreviewRecord,
                             buttonSaveRecord, buttonDeleteRecord, buttonShareRecord})
    Show(button, std::ranges::find(buttons, button) != buttons.end());
  if (timeRecordTxt) timeRecordTxt->Object()->SetActive(time);
}

// ---- The menu ----------------------------------------------------------------------------------------

void LoopGameTopBarMenuUI::ShowTopBarMenu() {
  Show(topBar, false);
  Show(topBarMenu, true);
  Show(listIconAds, true);
  Show(recordBarMenu, true);
  Scene().PauseGame();
}

void LoopGameTopBarMenuUI::HideTopBarMenu() {
  Show(topBar, true);
  Show(topBarMenu, false);
  Show(listIconAds, false);
  // A preview keeps its bar when the menu closes, as Start shows it for one that is about to play.
  if (!Scene().IsPreviewing()) Show(recordBarMenu, false);
  Scene().ResumeGame();
}

void LoopGameTopBarMenuUI::OnClickRestart() { Scene().OnClickButtonRestart(); }
void LoopGameTopBarMenuUI::OnClickBack() { Scene().OnClickButtonBack(); }
void LoopGameTopBarMenuUI::OnClickRotateScreen() { Scene().OnClickButtonRotateScreen(); }

// ---- Recording ---------------------------------------------------------------------------------------

void LoopGameTopBarMenuUI::OfferToRecord() {
  ShowOnly({buttonRecord}, true);
  // The time field carries this hint until a recording or a replay begins and Frame writes the
  // time over it.
  if (timeRecordTxt)
    timeRecordTxt->text =
        TextUtil::Fill(Translated("At least {0} seconds"), {std::to_string(GameConfig::MIN_TIME_RECORD)});
}

void LoopGameTopBarMenuUI::OnClickStartRecord() {
  ShowOnly({buttonStopRecord}, true);
  Recorder().StartTracking();
  // Opening the menu paused the game, and a recording needs it to run.
  Scene().ResumeGame();
  Show(listIconAds, false);
}

void LoopGameTopBarMenuUI::OnClickStopRecord() {
  // A recording that is too short is not stopped; the player is told and it goes on.
  Recorder().CanStopTracking() ? EndRecording() : ToastManager::Tell("Record time too short");
}
void LoopGameTopBarMenuUI::EndRecording() {
  Recorder().StopTracking();
  ShowRecorded();
}
void LoopGameTopBarMenuUI::ShowRecorded() {
  ShowOnly({buttonPreviewRecord, buttonSaveRecord, buttonDeleteRecord, buttonShareRecord});
}
void LoopGameTopBarMenuUI::ShowSaved() { ShowOnly({buttonRecord, buttonShareRecord}); }

void LoopGameTopBarMenuUI::OnClickPreviewRecord() {
  ShowOnly({buttonStopPreviewRecord}, true);
  Show(listIconAds, false);
  Recorder().StartReplaying();
}
void LoopGameTopBarMenuUI::OnClickStopPreviewRecord() {
  ShowRecorded();
  Recorder().StopReplaying();
  if (topBar && topBar->IsActiveSelf()) Scene().ResumeGame();  // the menu was closed meanwhile
}

void LoopGameTopBarMenuUI::OnClickSaveRecord() {
  // After a failure the buttons stay as they are, so the player can try again or share the take
  // instead.
  if (!Recorder().SaveRecordedAction(SongId())) return ToastManager::Tell("Save record failed");
  ShowSaved();
  ToastManager::Tell("Save record success");
}
void LoopGameTopBarMenuUI::OnClickDeleteRecord() {
  // Only the take in memory goes; mixes already in the saved list are not touched.
  Recorder().actions.clear();
  OfferToRecord();
}
// Works after saving too, because the recorder keeps its actions until they are deleted or
// replaced.
void LoopGameTopBarMenuUI::OnClickShareRecord() { Recorder().ShareRecordedAction(SongId()); }
