#pragma once
// What lies over the running song: score, count-in, pause, and the screens at its end.

#include <string>
#include <vector>

#include "engine/scene/Component.h"

class Animator;
class IntroData;
class Text;

class GameUI : public Component {
 public:
  Ref<SceneObject> gStartGameCountDown;  // the usual count-in: an IntroData
  Ref<SceneObject> gReplayScreen;        // offers to go on after a defeat
  Ref<SceneObject> gReplayAutoScreen;    // the same, with an ad that is ready
  Ref<Text> textInfo;                    // the score line
  Ref<Text> textLyrics;                  // of stages that have no text of their own
  Ref<SceneObject> gButtonSkip;
  Ref<SceneObject> gButtonSkipTutorial;         // may be missing
  std::vector<Ref<SceneObject>> listStartGame;  // what shows only while the song plays
  Ref<SceneObject> gGameResult;
  Ref<SceneObject> gGameOver;  // may be missing
  Ref<SceneObject> gWeekClear;
  Ref<SceneObject> buttonPause;  // may be missing
  Ref<SceneObject> hudContainer;
  Ref<IntroData> introData;  // the count-in in use
  RoutineHandle<> countDownRoutine;

  void Wake() override;
  void Frame() override;
  void Away(bool isAway) override;

  // ---- From the song's controller ----
  void StartAnimation();  // the intro begins …
  void EndAnimation();    // … and is over
  void HideSkipButton();
  void ShowScore(bool shown);             // not while somebody talks
  void StartGameCount(float untilMusic);  // in seconds
  void StopGameCount();
  virtual void UpdateScoreInfo();
  void ShowGameOverScreen(Ref<Animator> custom);  // the stage's own, or none
  void ShowReplayScreen();
  void ShowWeekClearScreen();
  void ShowResultScreen();
  void ApplySetting();

  // ---- Buttons ----
  void OnPauseButtonClick(Ref<SceneObject> pauseScreen);
  void OnPauseScreenPlayButtonClick(Ref<SceneObject> pauseScreen);
  void OnPauseScreenExitButtonClick();
  void ShowAdsRewardToRevival();
  void OnRevivalAdRewarded();
  void OnRevivalAdSkipped();
  void OnBtnReplayClick();
  void OnBtnHomeClick();

  FIELDS(gStartGameCountDown, gReplayScreen, gReplayAutoScreen, textInfo, textLyrics, gButtonSkip,
         gButtonSkipTutorial, listStartGame, gGameResult, gGameOver, gWeekClear, buttonPause, hudContainer,
         introData)
  ACTIONS(OnPauseButtonClick, OnPauseScreenPlayButtonClick, OnPauseScreenExitButtonClick,
          ShowAdsRewardToRevival, OnRevivalAdRewarded, OnRevivalAdSkipped, OnBtnReplayClick, OnBtnHomeClick,
          ShowResultScreen, HideSkipButton)

 protected:
  void ShowScoreInfo(const std::string& english);

 private:
  void ApplyHudVisibility();
  void HideHud();
  void PauseWhileAway();
  void TakeCountIn();
  Routine<> CountDownRoutine(float untilMusic);
  Routine<> LeaveRoutine(bool replay);
};
