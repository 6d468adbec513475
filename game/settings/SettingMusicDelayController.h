#pragma once

#include <vector>

#include "game/play/song/GameController.h"
#include "game/settings/CalibrationScreen.h"

class Button;
class LevelData;
class MusicPlayer;
class ScrollView;
class SettingMusicDelayController;
class Slider;
class Text;
class UiRect;

// A note on the time line: it drops onto the line as it sounds, and then says how far off the tap was.
class MusicNoteUI : public Component {
 public:
  int id = 0;
  float startTime = 0;
  Ref<Text> offsetTimeText;
  Ref<SettingMusicDelayController> delayScreen;
  bool isTouched = false;

  void SetInfo(SettingMusicDelayController* owner, int id, float startTime, Vec3 place);
  void OnTouchedNote(float offset);  // ms
  bool IsMoving() const;
  void Frame() override;

  FIELDS(offsetTimeText)
};

// The player taps along with a song, which shows how late or early its notes should come.
class SettingMusicDelayController : public CalibrationScreen {
 public:
  Ref<LevelData> levelData;
  Ref<MusicPlayer> musicPlayer;
  Ref<MusicNoteUI> notePrefab;
  Ref<SceneObject> timePrefab;  // marks the beginning
  Ref<UiRect> listNoteContainer;
  Ref<SceneObject> defaultNotePosition;
  Ref<Text> offsetText;
  Ref<SceneObject> btnStart, btnReplay, btnSave, btnTouch;
  Ref<Button> btnTake;  // once there is something to take
  Ref<UiRect> timeLineRect;
  Ref<Slider> offsetTimeSlider;
  Ref<Text> currentOffsetTimeSliderText, minOffsetTimeSliderText, maxOffsetTimeSliderText;
  Ref<ScrollView> listNoteScrollRect;
  Ref<UiRect> listNoteViewPortRect;

  float timeLineSpeed = 150;  // units for a second, along the line and onto it
  float offsetTime = 0;       // ms, as the slider says
  float timeMoving = 0;       // s that a note takes to drop
  float maxOffset = 1000;     // ms
  bool isMusicLoaded = false;
  GameState calibrationState = GameState::PREPARING;
  std::vector<float> touchOffsets;  // ms
  std::vector<Ref<MusicNoteUI>> noteViews;

  void Start() override;
  void Enable() override;
  void Frame() override;

  float MusicTime() const;

  void StartChecking();
  void HandleTouchInput();
  void OnOffsetTimeSliderChanged(float value);
  void ApplyOffsetTimeToSlider();
  void SaveOffsetTime();
  void OnReplay();
  void OnClose();

  FIELDS(levelData, musicPlayer, notePrefab, timePrefab, listNoteContainer, defaultNotePosition, offsetText,
         btnStart, btnReplay, btnSave, btnTouch, btnTake, timeLineRect, offsetTimeSlider,
         currentOffsetTimeSliderText, minOffsetTimeSliderText, maxOffsetTimeSliderText, listNoteScrollRect,
         listNoteViewPortRect)
  ACTIONS(StartChecking, HandleTouchInput, OnOffsetTimeSliderChanged, ApplyOffsetTimeToSlider, SaveOffsetTime,
          OnReplay, OnClose)

 private:
  void LoadTestSong();
  void OnMusicLoaded();
  void BuildTimeline();
  void RegisterTouch();
  float AverageOffset() const;
  void ShowAverage();
  float StoredOffset() const;
  void ShowStoredDelay();
  float LimitedOffset(float milliseconds) const;
};
