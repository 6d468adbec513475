#include "game/achievements/challenges/ChallengeGame.h"

#include "engine/ui/Text.h"
#include "game/achievements/challenges/Challenge.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"

REGISTER(ChallengeGameController);
REGISTER(ChallengeEventHandler);
REGISTER(ChallengeGameLiveUpdate);

// ---- The song ----------------------------------------------------------------------------------------

void ChallengeGameController::Start() {
  GameController::Start();
  GameActivityCenter::Instance()->Register(this);
}

void ChallengeGameController::PushProgress() {
  if (!CurrentPlayRecord()) return;
  FillPlayRecord();
  GameActivityCenter::Instance()->PushActivity(
      std::make_shared<ChallengeProgressActivity>(CurrentPlayRecord()));
}

void ChallengeGameController::updateScore(int total) {
  GameController::updateScore(total);
  PushProgress();
}
void ChallengeGameController::MissNote(int lane, int damage, const std::string& tag) {
  GameController::MissNote(lane, damage, tag);
  PushProgress();
}
void ChallengeGameController::MissPressButton(int lane, bool upward) {
  GameController::MissPressButton(lane, upward);
  PushProgress();
}
TouchGrade ChallengeGameController::PlayBoxTouchedEffectText(BoxBase& note) {
  const TouchGrade grade = GameController::PlayBoxTouchedEffectText(note);
  PushProgress();
  return grade;
}

// News of an earlier song may still be on its way, and several of this one in a frame.
void ChallengeGameController::Handle(const GameActivityPtr& activity) {
  DataTransaction& result = *DataTransaction::Instance();
  if (const auto* broken = activity->As<ChallengeGameContextPayload>()) {
    if (broken->Record != CurrentPlayRecord() || isResultOpen_) return;
    PauseGame();
    result.onBrokeChallengeContext = std::make_shared<ChallengeGameContextPayload>(*broken);
    GoToResultScreen(GameResultType::CHALLENGE_BROKEN);
  } else if (const auto finished = std::dynamic_pointer_cast<FinishedSongActivity>(activity)) {
    if (finished->Record != CurrentPlayRecord()) return;
    result.onFinishedSongActivity = finished;
    GoToResultScreen(finished->Record->isWin ? GameResultType::WIN : GameResultType::LOSE);
  }
}

void ChallengeGameController::gameOver() {
  PushGameOverActivity();
  DataTransaction::Instance()->onFinishedSongActivity =
      std::make_shared<FinishedSongActivity>(CurrentPlayRecord());
  GameController::gameOver();
}

// The judge hears of it as well.
void ChallengeGameController::ShowWinResult() { FinishPlayRecord(); }

void ChallengeGameController::GoToResultScreen(GameResultType result) {
  if (std::exchange(isResultOpen_, true)) return;
  WriteSongResult(result);
  LoadScene(SCENE_CHALLENGE_GAME_RESULT);
}

void ChallengeGameController::WriteSongResult(GameResultType result) {
  DataTransaction::Instance()->gameResult = result;
  DataTransaction::Instance()->listGachaItemRewards.clear();
  GrantCoinBonus(result);
}

int ChallengeGameController::ComputeCoinBonus(GameResultType result) {
  DataTransaction& data = *DataTransaction::Instance();
  data.xCoinTimes = 1;
  if (result != GameResultType::WIN || !BaseChallenge::IsPassedBy(data.onFinishedSongActivity)) return 0;
  const DifficultyMode difficulty = LevelController::ins->gameDifficultMode;
  const SongPtr song = LevelController::ins->GetCurrentSong();
  const int own = song ? song->GetCoinBonus(difficulty) : -1;
  return own == -1 ? GetDefaultCoinBonus(difficulty) : own;
}

int ChallengeGameController::GetDefaultCoinBonus(DifficultyMode difficulty) const {
  switch (difficulty) {
    case DifficultyMode::easy: return GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_EASY;
    case DifficultyMode::hard: return GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_HARD;
    case DifficultyMode::hell: return GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE_HELL;
    default: return GameConfig::NUM_COIN_BONUS_EACH_SONG_CHALLENGE;
  }
}

// ---- The judge ---------------------------------------------------------------------------------------

void ChallengeEventHandler::Handle(const GameActivityPtr& activity) {
  const Ref<BaseChallenge> challenge = BaseChallenge::PlayingChallenge;
  if (!challenge) return;
  if (const auto* progress = activity->As<ChallengeProgressPayload>()) return Watch(progress->Record);
  if (!challenge->HandleActivity(activity))
    AnalyticsService::Instance().ChallengeEvents.OnBrokeChallengeEndGame(
        challenge->id, BaseChallenge::PlayingChallengeAchievement->id);
}

void ChallengeEventHandler::Watch(const PlayRecordPtr& record) {
  const Ref<BaseChallenge> challenge = BaseChallenge::PlayingChallenge;
  if (isBroken_ || !challenge->IsBroken(*record)) return;
  isBroken_ = true;
  GameActivityCenter::Instance()->PushActivity(std::make_shared<ChallengeActivity>(challenge, record));
  AnalyticsService::Instance().ChallengeEvents.OnBrokeChallengePlaying(
      challenge->id, BaseChallenge::PlayingChallengeAchievement->id);
}

// ---- The score board ---------------------------------------------------------------------------------

void ChallengeGameLiveUpdate::Start() {
  GameActivityCenter::Instance()->Register(this);
  Show({});
}
void ChallengeGameLiveUpdate::Handle(const GameActivityPtr& activity) {
  Show(*activity->As<ChallengeProgressPayload>()->Record);
}
void ChallengeGameLiveUpdate::Show(const PlayRecord& record) {
  const ChallengeGoalPtr& goal = BaseChallenge::PlayingChallengeAchievement;
  if (!goal) return;
  const std::string live = goal->GetRecordText(record);
  txtChallengeGameInformation->text = live.empty() ? goal->Description() : live;
}
