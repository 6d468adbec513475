#include "game/settings/SettingAdjustLatencyAudioController.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/save/SettingController.h"

REGISTER(SettingAdjustLatencyAudioController);

namespace {

constexpr float kSpeed = 350;  // units in a second; so many of them are a delay of that long, too
constexpr float kCycle = 2;    // seconds from fall to fall
constexpr float kOutOfSight = 9999;

void SetHeight(const Ref<SceneObject>& object, float y) {
  const Vec3 place = object->LocalPosition();
  object->SetLocalPosition({place.x, y, place.z});
}

}  // namespace

void SettingAdjustLatencyAudioController::Enable() {
  CalibrationScreen::Enable();
  ResetScreen();
  OnClickButtonStart();
}

void SettingAdjustLatencyAudioController::ResetScreen() {
  calibrationState = LatencyTestState::PREPARING;
  soundLead = SoundLead();
  timeToLine = defaultNoteTransform->LocalPosition().y / kSpeed;
  BeginFall();
  SetHeight(lineTouchTransform, kOutOfSight);
  offsetTimeTouchText->text = "";
  SetOffset(SettingController::GetTimeNoteDelay(SettingController::CurrentAudioOutputDeviceSelected));
}

void SettingAdjustLatencyAudioController::BeginFall() {
  cycleTime = 0;
  soundPlayed = false;
  SetHeight(noteTransform, defaultNoteTransform->LocalPosition().y);
}

void SettingAdjustLatencyAudioController::OnClickButtonStart() {
  startButton->SetActive(false);
  calibrationState = LatencyTestState::PLAYING;
}

void SettingAdjustLatencyAudioController::Frame() {
  if (calibrationState != LatencyTestState::PLAYING) return;
  cycleTime += Time::realDelta;
  if (cycleTime >= kCycle) return BeginFall();
  if (!soundPlayed) ClickInTime();
  SetHeight(noteTransform, defaultNoteTransform->LocalPosition().y - kSpeed * cycleTime);
}

// It is heard only after the device's delay, and starts with a frame: the note keeps to it.
void SettingAdjustLatencyAudioController::ClickInTime() {
  const float due = timeToLine - soundLead - Audio::Delay();
  if (cycleTime < due - Time::realDelta / 2) return;
  cycleTime = due;
  soundPlayed = true;
  audioSource->SetTime(0);
  audioSource->PlayOneShot(clip);
}

void SettingAdjustLatencyAudioController::OnClickButtonTouchNote() {
  if (calibrationState != LatencyTestState::PLAYING) return;
  const int step = GameConfig::ADJUST_LATENCY_TIME_STEP;
  const int measured = step * RoundToInt(noteTransform->LocalPosition().y * 1000 / kSpeed / step);
  SetHeight(lineTouchTransform, float(RoundToInt(measured * kSpeed / 1000)));
  offsetTimeTouchText->text = std::to_string(-measured) + "ms";
}

// ---- The delay ---------------------------------------------------------------------------------------

void SettingAdjustLatencyAudioController::SetOffset(float milliseconds) {
  const float most = float(GameConfig::MAX_LATENCY_AUDIO_TIME);
  offsetTime = std::clamp(milliseconds, -most, most);
  offsetTimeText->text = ToText(offsetTime) + "ms";
  SetHeight(lineTransform, -offsetTime * kSpeed / 1000);
}

void SettingAdjustLatencyAudioController::InCreaseOffsetTime() {
  SetOffset(offsetTime + GameConfig::ADJUST_LATENCY_TIME_STEP);
}
void SettingAdjustLatencyAudioController::DecreaseOffsetTime() {
  SetOffset(offsetTime - GameConfig::ADJUST_LATENCY_TIME_STEP);
}
void SettingAdjustLatencyAudioController::OnClickButtonResetOffsetTime() {
  SetOffset(SettingController::CurrentAudioOutputDeviceSelected.empty()
                ? GameConfig::DEFAULT_LATENCY_TIME
                : GameConfig::DEFAULT_LATENCY_BLUETOOTH_TIME);
}

void SettingAdjustLatencyAudioController::OnClickButtonDone() {
  SettingController::SetTimeNoteDelay(offsetTime, SettingController::CurrentAudioOutputDeviceSelected);
  Object()->SetActive(false);
}
