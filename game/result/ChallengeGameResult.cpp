/*
 * Shows how a challenge ended and offers the ways on from it. OpenResult picks the panel by the
 * stored game result: a broken challenge gets the short one with its record, and anything else
 * gets the full one, which then settles the stored result as WIN or LOSE. Both panels share
 * ChallengeWayOn, whose button leads through a rewarded ad to the challenge road. They read the
 * challenge from BaseChallenge's static state, so it has to be set before the scene opens.
 */
#include "game/result/ChallengeGameResult.h"

#include <algorithm>

#include "engine/ui/Text.h"
#include "game/achievements/screens/ChallengeRoad.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/widgets/ShowAnimation.h"
#include "game/rewards/ResultRules.h"
#include "game/rewards/boosts/BoostEffectState.h"

REGISTER(ChallengeWayOn);
REGISTER(ChallengeGameResult);
REGISTER(ChallengeBrokenGameResult);
REGISTER(ChallengeGameResultController);

// ---- The way on --------------------------------------------------------------------------------------

void ChallengeWayOn::Show() {
  // Needs a playing challenge; OpenResult turns back before either panel comes up when there is
  // none.
  const BaseChallenge& challenge = *BaseChallenge::PlayingChallenge;
  const bool isPassed = std::ranges::any_of(challenge.challengeAchievements,
                                            [&](const auto& goal) { return goal->IsGotOver(challenge.id); });
  button->SetActive(!isPassed && challenge.HasNextChallenge());
}

void ChallengeWayOn::OnUnlockByAdsButtonClicked() {
  const auto onReward = [this] {
    const BaseChallenge& challenge = *BaseChallenge::PlayingChallenge;
    const ChallengeGoalPtr goal = BaseChallenge::PlayingChallengeAchievement;
    // The goal is marked before the road is shown, so that the road comes up with the new state.
    goal->SetGotOverByAds(challenge.id);
    challengeController->Show();
    AnalyticsService::Instance().ChallengeEvents.OnWatchAdsToGetOver(challenge.id, goal->id);
  };
  AdsManager::AskForReward(Bind(onReward));
}

// ---- After the last note -----------------------------------------------------------------------------

void ChallengeGameResult::Show(const GameActivityPtr& play) {
  DataTransaction& result = *DataTransaction::Instance();
  // Passed and good are separate: a good play may still leave the goal open when it asks for
  // several. The pass decides the stored result and the buttons, the good play decides the singer
  // and the music.
  const bool isPassed = result.IsWin() && BaseChallenge::IsPassedBy(play);
  const bool isGood = result.IsWin() && BaseChallenge::WasGood(play);
  result.gameResult = isPassed ? GameResultType::WIN : GameResultType::LOSE;
  ChallengeAchievement& goal = *BaseChallenge::PlayingChallengeAchievement;
  const FilterProgress wanted = goal.Plays();
  // For a good play that doesn't pass yet, the title gets the number of plays still wanted: with a
  // target of 3 and 1 done, that is 2.
  txtGameResult->text = isGood && !isPassed ? ResultRules::TitleOfGoodPlay(wanted.Target - wanted.Current)
                                            : ResultRules::Title(isPassed);
  glad->SetActive(isGood);
  beaten->SetActive(!isGood);
  if (!isGood) AudioManager2::Instance()->PlayBGMusicTemp(bgmPoor, true);
  txtResult->text = play ? goal.GetResultText(*play) : "";
  txtSongName->text = goal.Title();
  // Without a play, or when the goal has no text for it, the description of the goal stands in.
  if (txtResult->text.empty()) txtResult->text = goal.Description();
  ShowPlays(wanted);
  btnHome->SetActive(true);
  btnNext->SetActive(isPassed);
  // Next and replay exclude each other: exactly one of them is active.
  btnReplay->SetActive(!isPassed);
  wayOn->Show();
  Object()->SetActive(true);
  ShowCoins();
}

void ChallengeGameResult::ShowPlays(FilterProgress progress) {
  constexpr float kBetween = 0.25f;  // seconds
  // A target of 0 hides the row, and the loop below then adds no marks.
  plays->SetActive(progress.Target > 0);
  for (int i = 0; i < progress.Target; ++i) {
    SceneObject* done = Instantiate(playPrefab, plays)->Find("Done");
    // The marks come up one by one: with a target of 3 the delays are 0.25, 0.5 and 0.75 seconds.
    // The delay is set before the mark is activated, so that its animation starts with it.
    done->Get<ShowAnimation>()->delayTime = kBetween * float(i + 1);
    done->SetActive(i < progress.Current);
  }
}

// ---- Before it ---------------------------------------------------------------------------------------

void ChallengeBrokenGameResult::Show(const PlayRecord* record) {
  // The record may be null when the context of the break is not there; the text then stays empty.
  txtContent->text = record ? BaseChallenge::PlayingChallengeAchievement->GetRecordText(*record) : "";
  wayOn->Show();
  Object()->SetActive(true);
  BoostEffectState::Reset();
}

// ---- The scene ---------------------------------------------------------------------------------------

void ChallengeGameResultController::OpenResult() {
  const DataTransaction& result = *DataTransaction::Instance();
  if (!BaseChallenge::PlayingChallenge) return DebugLog::LogError("There is no challenge");
  if (result.gameResult != GameResultType::CHALLENGE_BROKEN) {
    challengeGameResult->Show(result.onFinishedSongActivity);
  } else {
    const auto& context = result.onBrokeChallengeContext;
    challengeBrokenGameResult->Show(context ? context->Record.get() : nullptr);
    // The clip belongs to the full panel, since the broken one has no music of its own.
    AudioManager2::Instance()->PlayBGMusicTemp(challengeGameResult->bgmPoor, true);
  }
}

void ChallengeGameResultController::StartLoadNextLevel() {
  // Replaces the scene name of the base class with the one for challenges; the load is still held
  // back in the same way.
  LoadHeld(LevelController::GetSceneGameChallengeName());
}
