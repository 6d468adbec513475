/*
 * Writes down the actions in a mix with their time, slot and icon, and replays them by calling the
 * same scene, slot and icon methods when their time comes. Recording runs from StartTracking to
 * StopTracking, and actions reported outside it are dropped. A replay starts from Init, with a mix
 * left in LevelController, or from the top bar, with the list just recorded. Both share `actions`
 * and `currentTime`, and in Frame recording goes first. The list can then be saved to disk or
 * copied as text.
 */
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"

#include <functional>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/services/Desktop.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/LoopMusicController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/save/DataFileStore.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"

REGISTER(LoopGameActionTrackingController);

namespace {

MusicLoopGameController& Scene() { return *MusicLoopGameController::instance; }

std::string Describe(const LoopGameActionTrackingData& action) {
  return NameOf(action.actionType) + " slot: " + std::to_string(action.slotIndex) +
         " icon: " + std::to_string(action.characterIndex) + " time: " + ToText(action.time);
}

// Records come from other players, too, and from other versions of a mix.
bool IsPlayable(const LoopGameActionTrackingData& action) {
  const bool isPlayable = MixRecord::IsPlayable(action, int(Scene().loopCharacterSlots.size()),
                                                int(Scene().loopCharacterIcons.size()));
  if (!isPlayable) DebugLog::LogError("Not in this mix: " + Describe(action));
  return isPlayable;
}

}  // namespace

LoopGameActionTrackingController* LoopGameActionTrackingController::Instance() {
  // Made on first use on the scene's own object, so the scene has to exist before anybody asks.
  if (!instance) instance = Scene().Object()->Add<LoopGameActionTrackingController>();
  return instance.Get();
}

bool LoopGameActionTrackingController::IsRecordActionTrackingEnable() {
  return GameConfig::ENABLE_RECORDED_ACTION_TRACKING > 0;
}
bool LoopGameActionTrackingController::HasRecordedData(const LoopGameActionTrackingDataWrapper* mix) {
  const SongPtr song = LevelController::ins ? LevelController::ins->GetCurrentSong() : nullptr;
  // A mix recorded for another song does not count, nor does an empty one or a time when no song
  // is chosen.
  return mix && song && mix->songId == song->id && !mix->actionTrackingDatas.empty();
}

void LoopGameActionTrackingController::Init() {
  if (!LevelController::ins || !IsRecordActionTrackingEnable()) return;
  auto& preview = LevelController::ins->previewRecordedData;
  if (!HasRecordedData(preview.get())) return;
  // Taken out of LevelController, so that a later Init does not start the same preview again.
  actions = std::exchange(preview, nullptr)->actionTrackingDatas;
  std::erase_if(actions, std::not_fn(IsPlayable));  // one without a time would never be over
  StartReplaying();
}

void LoopGameActionTrackingController::Frame() {
  if (isTracking) {
    currentTime += Time::delta;
    return;
  }
  if (!isReplaying) return;
  // Noticed in the frame after the last action. Only isReplaying ends here; the icons stay locked
  // until StopReplaying.
  if (replayIndex >= int(actions.size())) {
    isReplaying = false;
    return;
  }
  // The clock stands still while actions of time 0 are left. Five of them take five frames, yet
  // the action recorded at 2 seconds still comes 2 seconds after the opening.
  if (!IsOpening()) currentTime += Time::delta;
  // One action at most is played in a frame, so two with the same time follow each other in list
  // order. The index has moved on before PlayAction runs.
  if (currentTime >= actions[replayIndex].time) PlayAction(actions[replayIndex++]);
}

// ---- Recording ---------------------------------------------------------------------------------------

// It begins with what is on the stage by then, and with a loop, as it will when it is played back: else all who
// come later would be heard at other times.
void LoopGameActionTrackingController::StartTracking() {
  Scene().loopMusicController->Restart();
  // Has to be set before the entries below are added, since AddActionTrackingData drops them
  // otherwise.
  isTracking = true;
  isSaved = false;
  actions.clear();
  // Whatever is added below gets time 0, and by that IsOpening knows it at playback.
  currentTime = 0;
  if (Scene().isHorror) AddActionTrackingData(LoopGameActionType::OnHorror, -1, -1);
  for (const auto& slot : Scene().loopCharacterSlots) {
    if (slot->IsDefaultCharacter()) continue;
    const int at = Scene().IndexOfSlot(slot.Get()), icon = Scene().IndexOfIcon(slot->icon.Get());
    AddActionTrackingData(LoopGameActionType::OnClick, at, icon);
    // The click alone would bring the singer in unmuted, because SetCharacter unmutes the slot; so
    // a muted one needs a toggle after it.
    if (slot->isMute) AddActionTrackingData(LoopGameActionType::ToggleMute, at, icon);
  }
}

void LoopGameActionTrackingController::AddActionTrackingData(LoopGameActionType type, int slotIndex,
                                                             int characterIndex) {
  // Slots report their toggles whether or not a recording runs; the choice is made here.
  if (!isTracking) return;
  actions.push_back({type, MixRecord::RoundedTime(currentTime), slotIndex, characterIndex});
  DebugLog::Log("AddActionTrackingData: " + Describe(actions.back()));
}

void LoopGameActionTrackingController::StopTracking() {
  // Added while isTracking still holds, or it would be dropped. Its time gives the replay its
  // length: with a last tap at 12 seconds and a stop at 20, maxTime is 20.
  AddActionTrackingData(LoopGameActionType::Finish, -1, -1);
  isTracking = false;
}
bool LoopGameActionTrackingController::CanStopTracking() const {
  return isTracking && currentTime >= float(GameConfig::MIN_TIME_RECORD);
}

// ---- Playing back ------------------------------------------------------------------------------------

void LoopGameActionTrackingController::StartReplaying() {
  if (actions.empty()) return;
  replayIndex = 0;
  currentTime = 0;
  isReplaying = isPreviewingRecorded = true;
  maxTime = actions.back().time;
  Scene().UnSelectAllIcons();
  for (const auto& slot : Scene().loopCharacterSlots) slot->SetSolo(false);  // a preview may end in one
  Scene().DisableAllIconClick();
  // A replay starts from the normal scene, because a mix recorded in horror has its own OnHorror
  // action at the beginning.
  if (Scene().isHorror) Scene().OnNormal();
}

void LoopGameActionTrackingController::StopReplaying() {
  // The counterpart of StartReplaying, which locked the icons. It can be called before the end as
  // well as after it.
  isReplaying = isPreviewingRecorded = false;
  Scene().EnableAllIconClick();
}

void LoopGameActionTrackingController::PlayAction(LoopGameActionTrackingData& action) {
  // Init has filtered its list already, but a replay started from the top bar has not gone through
  // that.
  if (!IsPlayable(action)) return;
  const auto& slots = Scene().loopCharacterSlots;
  const auto& icons = Scene().loopCharacterIcons;
  DebugLog::Log("PlayAction: " + Describe(action));
  switch (action.actionType) {
    case LoopGameActionType::OnClick:
      // The click event carries no slot, so the icon is given one beforehand.
      icons[action.characterIndex]->tempSlot = slots[action.slotIndex];
      icons[action.characterIndex]->InvokeAllOnClickEvent();
      break;
    case LoopGameActionType::ToggleMute: slots[action.slotIndex]->ToggleMute(); break;
    case LoopGameActionType::ToggleSolo:
      // OnButtonSoloClick takes no slot either, so the selection is set for it first.
      Scene().selectedSlot = slots[action.slotIndex];
      Scene().OnButtonSoloClick();
      break;
    case LoopGameActionType::OnHorror: Scene().OnHorror(); break;
    case LoopGameActionType::RestartAll: Scene().OnRestartAll(); break;
    case LoopGameActionType::Finish: break;
  }
  action.isPlay = true;
}

// ---- Keeping and sharing -----------------------------------------------------------------------------

// Only a mix that is on the disk gets into the list.
bool LoopGameActionTrackingController::SaveRecordedAction(const std::string& songId) {
  std::vector<std::string> ids = SaveStore::GetRecordedList(songId);
  ids.push_back(std::to_string(GameClock::GetNowUnixMilliseconds()));
  // The new id is only in the local list so far, so a failed save leaves the stored list as it
  // was.
  if (!DataFileStore::Save(actions, ids.back())) return false;
  SaveStore::SetRecordedList(songId, ids);
  isSaved = true;
  DebugLog::Log("SaveRecordedAction: " + ids.back());
  return true;
}

void LoopGameActionTrackingController::ShareRecordedAction(const std::string& songId,
                                                           const MixActions& actions) {
  // Uses the actions passed in, not those of the recorder, so it works without an instance.
  const std::string text = MixRecord::CompressActionTrackingData(songId, actions);
  DebugLog::Log("ShareRecordedAction: " + text);
  Desktop::SetClipboard(text);
  ToastManager::Tell("Copied to clipboard, share to friends");
}
