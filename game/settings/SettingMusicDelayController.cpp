/*
 * Plays the tutorial song over a strip of notes and averages how far the player's taps are from
 * them. Start loads the song, and its completion builds the strip and allows a round; until then
 * starting, replaying and the frame do nothing. During a round Frame moves the strip by the song's
 * time, and the notes read time, speed and delay from the controller to place themselves. Taps go
 * into touchOffsets, whose average can be taken over to the slider. What the slider says is stored
 * by saving or on closing.
 */
#include "game/settings/SettingMusicDelayController.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/catalogue/packs/AssetDeliveryDownload.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/Labels.h"
#include "game/play/music/MusicPlayer.h"
#include "game/play/song/LevelData.h"
#include "game/save/SettingController.h"
#include "game/stage/maps/MapData.h"

REGISTER(MusicNoteUI);
REGISTER(SettingMusicDelayController);

// Rounds down, below zero as well: 12.7 becomes 12ms and -0.5 becomes -1ms.
static std::string InMs(float milliseconds) { return std::to_string(int(std::floor(milliseconds))) + "ms"; }

// ---- A note ------------------------------------------------------------------------------------------

void MusicNoteUI::SetInfo(SettingMusicDelayController* owner, int noteId, float time, Vec3 place) {
  delayScreen = owner;
  id = noteId;
  startTime = time;
  isTouched = false;
  offsetTimeText->text = "";
  Object()->SetLocalPosition(place);
}

void MusicNoteUI::OnTouchedNote(float offset) {
  isTouched = true;
  offsetTimeText->text = InMs(offset);
}

bool MusicNoteUI::IsMoving() const {
  // With a start at 10 s, a delay of 200 ms and a drop of 2 s, the note sets off at 8.2 s. Once
  // touched it stays where it was hit.
  return !isTouched &&
         delayScreen->MusicTime() >= startTime + delayScreen->offsetTime / 1000 - delayScreen->timeMoving;
}

void MusicNoteUI::Frame() {
  if (!IsMoving()) return;
  Vec3 place = Object()->LocalPosition();
  // The drop begins without a jump, since timeMoving is the top height divided by the same speed:
  // 2 s before its time a note is at 2 * 150 = 300. After its time it goes on below the line until
  // it is touched.
  place.y =
      (startTime + delayScreen->offsetTime / 1000 - delayScreen->MusicTime()) * delayScreen->timeLineSpeed;
  Object()->SetLocalPosition(place);
}

// ---- The song ----------------------------------------------------------------------------------------

void SettingMusicDelayController::Start() {
  offsetTimeSlider->minValue = -maxOffset;
  offsetTimeSlider->maxValue = maxOffset;
  minOffsetTimeSliderText->text = InMs(-maxOffset);
  maxOffsetTimeSliderText->text = InMs(maxOffset);
  ShowAverage();
  listNoteScrollRect->horizontal = false;
  LoadTestSong();
}

void SettingMusicDelayController::LoadTestSong() {
  const LevelController& level = *LevelController::ins;
  const SongPtr song = level.GetSong(Song::TutorialId);
  // Without the song isMusicLoaded stays false, and no round can begin.
  if (!song) return;
  const Ref<SceneObject> stage = AssetDeliveryDownload::Instance()->GetMap(*song);
  const Ref<MapData> map = stage ? stage->Get<MapData>() : nullptr;
  musicPlayer->onLoadMusicCompleted.Add([this] { OnMusicLoaded(); });
  musicPlayer->onLoadMusicError.Add([] { ToastManager::Tell("Failed"); });
  // The notes have to be there before the audio is asked for, since OnMusicLoaded builds the strip
  // from them.
  levelData->Init(song->GetFileIdOrId() + level.gameDifficultyText(), map);
  musicPlayer->LoadSongAudio(song, map);
}

void SettingMusicDelayController::OnMusicLoaded() {
  isMusicLoaded = true;
  btnStart->SetActive(true);
  BuildTimeline();
}

void SettingMusicDelayController::BuildTimeline() {
  const float middle = listNoteViewPortRect->Size().x / 2;
  const float top = defaultNotePosition->LocalPosition().y;
  // Has to be known before the notes are, as IsMoving reads it.
  timeMoving = top / timeLineSpeed;
  // As long as the song, with both ends in the middle of the window.
  listNoteContainer->SetSizeDelta({middle * 2 + musicPlayer->GetLength() * timeLineSpeed, 0});
  SceneObject* strip = timeLineRect->Object();
  Instantiate(timePrefab, strip)->SetLocalPosition({middle, 0, 0});
  noteViews.clear();
  for (const NotePtr& note : levelData->boxesOriginal) {
    MusicNoteUI* view = Instantiate(notePrefab, strip);
    const float time = note->start_time + SoundLead();
    // In a window 800 wide a note at 10 s stands at 400 + 1500 = 1900. Frame has moved the strip
    // by -1500 at that time, which brings the note to the middle, 400.
    view->SetInfo(this, int(noteViews.size()), time, {middle + time * timeLineSpeed, top, 0});
    noteViews.push_back(view);
  }
}

float SettingMusicDelayController::MusicTime() const { return musicPlayer->GetTime(); }

// ---- Tapping along -----------------------------------------------------------------------------------

void SettingMusicDelayController::Enable() {
  CalibrationScreen::Enable();
  // Comes before the replay, though it works without a loaded song, while OnReplay returns at
  // once.
  ShowStoredDelay();
  OnReplay();
}

void SettingMusicDelayController::StartChecking() {
  if (!isMusicLoaded) return;
  calibrationState = GameState::PLAYING;
  musicPlayer->Play();
  btnStart->SetActive(false);
  btnTouch->SetActive(true);
}

void SettingMusicDelayController::Frame() {
  if (!isMusicLoaded || calibrationState != GameState::PLAYING) return;
  listNoteContainer->SetAnchoredPosition(
      {-MusicTime() * timeLineSpeed, listNoteContainer->AnchoredPosition().y});
  // The round ends a second before the music does. Then saving takes the place of tapping, and the
  // strip may be dragged.
  if (MusicTime() <= musicPlayer->GetLength() - 1) return;
  calibrationState = GameState::PAUSE;
  btnSave->SetActive(true);
  btnTouch->SetActive(false);
  listNoteScrollRect->horizontal = true;
}

void SettingMusicDelayController::HandleTouchInput() {
  if (calibrationState == GameState::PLAYING) RegisterTouch();
}

// The tap counts for the nearest note that has none yet.
void SettingMusicDelayController::RegisterTouch() {
  // The song's time when the finger came down, not when the frame learned of it.
  const float time = MusicTime() - SincePress();
  MusicNoteUI* nearest = nullptr;
  for (const Ref<MusicNoteUI>& view : noteViews) {
    const float distance = std::abs(view->startTime - time);
    // The window is maxOffset to either side, 1 s by default. A tap at 10.3 s with free notes at
    // 10 and 10.5 goes to the later one, as -200 ms. At equal distance the note that comes first
    // in the list keeps the tap.
    if (view->isTouched || distance > maxOffset / 1000) continue;
    if (!nearest || distance < std::abs(nearest->startTime - time)) nearest = view.Get();
  }
  if (!nearest) return;
  // Measured from the note's own time, without the slider's delay. So the average is a whole
  // delay, not a correction to be added to the present one.
  touchOffsets.push_back((time - nearest->startTime) * 1000);
  nearest->OnTouchedNote(touchOffsets.back());
  ShowAverage();
}

float SettingMusicDelayController::AverageOffset() const {
  // No taps would mean a division by zero.
  if (touchOffsets.empty()) return 0;
  return std::accumulate(touchOffsets.begin(), touchOffsets.end(), 0.f) / touchOffsets.size();
}
void SettingMusicDelayController::ShowAverage() {
  offsetText->text = Labelled("OffsetTime", InMs(AverageOffset()));
  btnTake->interactable = !touchOffsets.empty();
}

void SettingMusicDelayController::OnReplay() {
  if (!isMusicLoaded) return;
  calibrationState = GameState::PREPARING;
  musicPlayer->Pause();
  musicPlayer->ChangeTime(0);
  listNoteContainer->SetAnchoredPosition({0, listNoteContainer->AnchoredPosition().y});
  // Dragging is off for the round, as Frame sets the strip's place itself.
  listNoteScrollRect->horizontal = false;
  for (const Ref<MusicNoteUI>& view : noteViews) {
    const Vec3 place = view->Object()->LocalPosition();
    // startTime already contains the sound lead, so it is passed on unchanged. SetInfo clears the
    // tap and its text, and the note goes back up in its old column.
    view->SetInfo(this, view->id, view->startTime, {place.x, defaultNotePosition->LocalPosition().y, 0});
  }
  btnStart->SetActive(true);
  btnSave->SetActive(false);
  btnTouch->SetActive(false);
  touchOffsets.clear();
  ShowAverage();
}

// ---- The delay ---------------------------------------------------------------------------------------

float SettingMusicDelayController::LimitedOffset(float milliseconds) const {
  return std::clamp(milliseconds, -maxOffset, maxOffset);
}

float SettingMusicDelayController::StoredOffset() const {
  // A stored delay beyond the slider's range is treated as the end of the slider.
  return LimitedOffset(
      SettingController::GetTimeNoteDelay(SettingController::CurrentAudioOutputDeviceSelected));
}

void SettingMusicDelayController::ShowStoredDelay() {
  offsetTimeSlider->SetValueWithoutNotify(StoredOffset());
  // Called by hand because the slider was set without notice; the notes need the new offsetTime.
  OnOffsetTimeSliderChanged(offsetTimeSlider->Value());
}

void SettingMusicDelayController::OnOffsetTimeSliderChanged(float value) {
  offsetTime = value;
  currentOffsetTimeSliderText->text = InMs(value);
}

void SettingMusicDelayController::ApplyOffsetTimeToSlider() {
  // Moves the slider and stores nothing yet.
  offsetTimeSlider->SetValue(LimitedOffset(AverageOffset()));
}

void SettingMusicDelayController::SaveOffsetTime() {
  // Rounded like the label, so that the stored number is the one shown.
  SettingController::SetTimeNoteDelay(std::floor(offsetTimeSlider->Value()),
                                      SettingController::CurrentAudioOutputDeviceSelected);
  ToastManager::Tell("Successfully");
}

// What was chosen by hand is kept, as in all settings.
void SettingMusicDelayController::OnClose() {
  // Both sides are rounded down: 12.7 on the slider against a stored 12 is no change. The stored
  // side is limited, too, so opening and closing doesn't overwrite a delay that lies outside the
  // slider's range.
  if (std::floor(offsetTimeSlider->Value()) != std::floor(StoredOffset())) SaveOffsetTime();
  Object()->SetActive(false);
}
