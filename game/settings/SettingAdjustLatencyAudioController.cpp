/*
 * Measures the delay of a sound output with a looping click and a falling note. The position in
 * the clip gives the height of the note, a tap turns that height into milliseconds, and the
 * buttons move the delay that Done stores for the selected output. Heights and delays share one
 * scale, so the line of the last tap and the line of the delay can be laid on each other.
 * ResetScreen has to run before the start, which needs its times.
 */
#include "game/settings/SettingAdjustLatencyAudioController.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/save/SettingController.h"

REGISTER(SettingAdjustLatencyAudioController);

namespace {

constexpr float kSpeed = 350;  // units in a second; so many of them are a delay of that long, too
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
  SetHeight(lineTouchTransform, kOutOfSight);
  offsetTimeTouchText->text = "";
  // Begins with what is stored for the output in use, cut to the allowed range.
  SetOffset(SettingController::GetTimeNoteDelay(SettingController::CurrentAudioOutputDeviceSelected));
}

void SettingAdjustLatencyAudioController::OnClickButtonStart() {
  startButton->SetActive(false);
  calibrationState = LatencyTestState::PLAYING;
  audioSource->clip = clip;
  audioSource->loop = true;
  audioSource->volume = SettingController::CurrentVolume;
  // Starts where HeightOfNote gives the full height: the sum there comes to the clip's length, and
  // its remainder is 0.
  audioSource->SetTime(clip->Length() - timeToLine + soundLead);
  audioSource->Play();
}

// The clip begins with the click and lasts for a whole fall. Like the notes of a song, this one goes by what
// is heard.
float SettingAdjustLatencyAudioController::HeightOfNote(float ago) const {
  // At a clip time of soundLead the fall has lasted timeToLine, so the note is at height 0, on the
  // line.
  const float fall = std::fmod(audioSource->Time() - ago + timeToLine - soundLead, clip->Length());
  return defaultNoteTransform->LocalPosition().y - kSpeed * fall;
}

void SettingAdjustLatencyAudioController::Frame() {
  if (calibrationState == LatencyTestState::PLAYING) SetHeight(noteTransform, HeightOfNote(0));
}

void SettingAdjustLatencyAudioController::OnClickButtonTouchNote() {
  if (calibrationState != LatencyTestState::PLAYING) return;
  const int step = GameConfig::ADJUST_LATENCY_TIME_STEP;
  // Below the line the height is negative: a tap at -42 gives -42 * 1000 / 350 = -120, shown as a
  // delay of 120ms. SincePress takes the note back to where it was when the finger came down. The
  // result is rounded to whole steps, as the buttons move by them.
  const int measured = step * RoundToInt(HeightOfNote(SincePress()) * 1000 / kSpeed / step);
  SetHeight(lineTouchTransform, float(RoundToInt(measured * kSpeed / 1000)));
  offsetTimeTouchText->text = std::to_string(-measured) + "ms";
}

// ---- The delay ---------------------------------------------------------------------------------------

void SettingAdjustLatencyAudioController::SetOffset(float milliseconds) {
  const float most = float(GameConfig::MAX_LATENCY_AUDIO_TIME);
  offsetTime = std::clamp(milliseconds, -most, most);
  offsetTimeText->text = ToText(offsetTime) + "ms";
  // Later is lower, as with the tap: 120 ms puts the line at -42.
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
  // Stored before the screen goes, since Disable has the settings show the stored delay.
  SettingController::SetTimeNoteDelay(offsetTime, SettingController::CurrentAudioOutputDeviceSelected);
  Object()->SetActive(false);
}
