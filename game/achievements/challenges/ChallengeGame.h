#pragma once
// A challenge is a song with somebody who watches: the song reports each change, a judge ends it as soon as
// the goal is out of reach.

#include <utility>

#include "game/catalogue/songs/DataTransaction.h"
#include "game/foundation/activity/GameActivityCenter.h"
#include "game/play/song/GameController.h"

class Text;

// What is the same however the song is played.
namespace ChallengePlay {

void PushProgress(GameController& game);
// The judge's word: to the result. Others are of earlier songs.
void Handle(GameController& game, const GameActivityPtr& activity);
void KeepWin(GameController& game);
void WriteResult(GameController& game, GameResultType result);
int CoinBonus(const GameController& game, GameResultType result);
int DefaultCoinBonus(DifficultyMode difficulty);
Routine<> GoToMenuRoutine();

}  // namespace ChallengePlay

// Makes a challenge of a way to play:
//
//   class ChallengeGameController : public ChallengeOf<GameController> {};
template <class Play>
class ChallengeOf : public Play, public HandlesActivities<ChallengeActivity> {
 public:
  void Start() override {
    Play::Start();
    GameActivityCenter::Instance()->Register(this);
  }
  void Handle(const GameActivityPtr& activity) override {
    if (!isResultOpen_) ChallengePlay::Handle(*this, activity);  // several news may come in a frame
  }

  // ---- What changes the record ----
  void updateScore(int total) override {
    Play::updateScore(total);
    ChallengePlay::PushProgress(*this);
  }
  void MissNote(int lane, int damage, const std::string& tag) override {
    Play::MissNote(lane, damage, tag);
    ChallengePlay::PushProgress(*this);
  }
  void MissPressButton(int lane, bool upward) override {
    Play::MissPressButton(lane, upward);
    ChallengePlay::PushProgress(*this);
  }
  TouchGrade PlayBoxTouchedEffectText(BoxBase& note) override {
    const TouchGrade grade = Play::PlayBoxTouchedEffectText(note);
    ChallengePlay::PushProgress(*this);
    return grade;
  }

  // ---- The end ----
  void gameOver() override {
    this->PushGameOverActivity();
    DataTransaction::Instance()->onFinishedSongActivity =
        std::make_shared<FinishedSongActivity>(this->CurrentPlayRecord());
    Play::gameOver();
  }
  void KeepWin() override { ChallengePlay::KeepWin(*this); }
  void GoToResultScreen(GameResultType result) override {
    if (std::exchange(isResultOpen_, true)) return;
    if (result != GameResultType::WIN) this->WriteSongResult(result);
    this->LoadScene(this->SCENE_CHALLENGE_GAME_RESULT);
  }
  void WriteSongResult(GameResultType result) override { ChallengePlay::WriteResult(*this, result); }
  int ComputeCoinBonus(GameResultType result) override { return ChallengePlay::CoinBonus(*this, result); }
  int GetDefaultCoinBonus(DifficultyMode difficulty) const override {
    return ChallengePlay::DefaultCoinBonus(difficulty);
  }
  void GoToModeSelect() override {
    this->PauseGame();
    this->StartRoutine(ChallengePlay::GoToMenuRoutine());
  }

 private:
  bool isResultOpen_ = false;
};

class ChallengeGameController : public ChallengeOf<GameController> {};

class ChallengeEventHandler : public Component,
                              public HandlesActivities<ChallengeProgressActivity, FinishedSongActivity> {
 public:
  void Start() override { GameActivityCenter::Instance()->Register(this); }
  void Handle(const GameActivityPtr& activity) override;

 private:
  void Watch(const PlayRecordPtr& record);

  PlayRecordPtr broken_;  // of the play that was ended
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
