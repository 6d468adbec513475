#pragma once
// A challenge is a song with somebody who watches: the song reports each change, a judge ends it as soon as
// the goal is out of reach.

#include "game/foundation/activity/GameActivityCenter.h"
#include "game/play/song/GameController.h"

class Text;

class ChallengeGameController : public GameController,
                                public HandlesActivities<ChallengeActivity, FinishedSongActivity> {
 public:
  void Start() override;
  void Handle(const GameActivityPtr& activity) override;

  // ---- What changes the record ----
  void updateScore(int total) override;
  void MissNote(int lane, int damage, const std::string& tag) override;
  void MissPressButton(int lane, bool upward) override;
  TouchGrade PlayBoxTouchedEffectText(BoxBase& note) override;

  // ---- The end ----
  void gameOver() override;
  void ShowWinResult() override;
  void GoToResultScreen(GameResultType result) override;
  void WriteSongResult(GameResultType result) override;
  int ComputeCoinBonus(GameResultType result) override;
  int GetDefaultCoinBonus(DifficultyMode difficulty) const override;

 private:
  void PushProgress();

  bool isResultOpen_ = false;
};

class ChallengeEventHandler : public Component,
                              public HandlesActivities<ChallengeProgressActivity, FinishedSongActivity> {
 public:
  void Start() override { GameActivityCenter::Instance()->Register(this); }
  void Handle(const GameActivityPtr& activity) override;

 private:
  void Watch(const PlayRecordPtr& record);

  bool isBroken_ = false;
};

// What the goal asks for, and how the play stands.
class ChallengeGameLiveUpdate : public Component, public HandlesActivities<ChallengeProgressActivity> {
 public:
  Ref<Text> txtChallengeGameInformation;

  void Start() override;
  void Handle(const GameActivityPtr& activity) override;

  FIELDS(txtChallengeGameInformation)

 private:
  void Show(const PlayRecord& record);
};
