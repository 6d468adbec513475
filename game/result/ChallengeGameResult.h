#pragma once

#include "game/achievements/challenges/Challenge.h"
#include "game/result/GameResultSceneController.h"
#include "game/result/VeskGameResult.h"

class Button;
class ChallengeController;

// What both panels after a challenge offer: the next one for an ad, until one of its goals is passed.
class ChallengeWayOn : public Component {
 public:
  Ref<SceneObject> button;
  Ref<ChallengeController> challengeController;  // the road; shown once the ad has opened it

  void Show();
  void OnUnlockByAdsButtonClicked();

  FIELDS(button, challengeController)
  ACTIONS(OnUnlockByAdsButtonClicked)
};

// After a challenge that ran to its end: won or not, and why.
class ChallengeGameResult : public VeskGameResult {
 public:
  Ref<Text> txtGameResult;
  Ref<ChallengeWayOn> wayOn;
  Ref<SceneObject> glad, beaten;       // the singer
  Ref<SceneObject> plays, playPrefab;  // where several are asked for: a mark for each, "Done" if it was good

  void Show(const GameActivityPtr& play);
  void Start() override {}
  void OnClickBtnReplay() override { GameResultSceneController::ins->OnBtnReplayClick(); }
  void OnClickBtnUnlockAndNext() override { wayOn->OnUnlockByAdsButtonClicked(); }
  void OnClickBtnNext() override {}

  FIELDS_OF(VeskGameResult, txtGameResult, wayOn, glad, beaten, plays, playPrefab)

 protected:
  void SetupButtons() override {}
  Routine<> ShowResultCor() override { co_return; }

 private:
  void ShowPlays(FilterProgress progress);
};

// After one that was out of reach before the song's end.
class ChallengeBrokenGameResult : public Component {
 public:
  Ref<Text> txtContent;
  Ref<ChallengeWayOn> wayOn;

  void Show(const PlayRecord* record);
  void OnClickBtnReplay() { GameResultSceneController::ins->OnBtnReplayClick(); }

  FIELDS(txtContent, wayOn)
  ACTIONS(OnClickBtnReplay)
};

class ChallengeGameResultController : public GameResultSceneController {
 public:
  Ref<ChallengeGameResult> challengeGameResult;
  Ref<ChallengeBrokenGameResult> challengeBrokenGameResult;

  void OpenResult() override;
  void StartLoadNextLevel() override;

  FIELDS_OF(GameResultSceneController, challengeGameResult, challengeBrokenGameResult)
};
