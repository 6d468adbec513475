#pragma once

#include "game/settings/CalibrationScreen.h"

class AudioClip;
class AudioSource;
class Text;
class UiRect;

NAMED_ENUM(LatencyTestState, PREPARING, PLAYING)

// A note falls again and again, and clicks as it should reach the line. Where it is when the player hears
// that tells how late the sound output is.
class SettingAdjustLatencyAudioController : public CalibrationScreen {
 public:
  Ref<AudioClip> clip;
  Ref<AudioSource> audioSource;
  Ref<SceneObject> lineTransform;       // the delay that is being set
  Ref<SceneObject> lineTouchTransform;  // the last tap
  Ref<SceneObject> noteTransform, defaultNoteTransform;
  Ref<Text> offsetTimeTouchText, offsetTimeText;
  Ref<SceneObject> startButton;

  float offsetTime = 0;  // ms
  LatencyTestState calibrationState = LatencyTestState::PREPARING;
  float timeToLine = 0;  // s
  float soundLead = 0;   // s

  void Enable() override;
  void Frame() override;

  void OnClickButtonStart();
  void OnClickButtonTouchNote();
  void InCreaseOffsetTime();
  void DecreaseOffsetTime();
  void OnClickButtonResetOffsetTime();
  void OnClickButtonDone();

  FIELDS(clip, audioSource, lineTransform, lineTouchTransform, noteTransform, defaultNoteTransform,
         offsetTimeTouchText, offsetTimeText, startButton)
  ACTIONS(OnClickButtonStart, OnClickButtonTouchNote, InCreaseOffsetTime, DecreaseOffsetTime,
          OnClickButtonResetOffsetTime, OnClickButtonDone)

 private:
  void ResetScreen();
  float HeightOfNote(float ago) const;  // where it stood so many seconds ago
  void SetOffset(float milliseconds);
};
