// Out of health: what killed the player is shown, and then they may go on from a little earlier, or give up.

#include "engine/services/Phone.h"
#include "engine/video/VideoPlayer.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/hud/GameUI.h"
#include "game/hud/bars/HealthBar.h"
#include "game/hud/over/PreGameOverController.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"
#include "game/stage/actions/PlayerHealth2.h"
#include "game/stage/lucky/LuckyItemManager.h"
#include "game/stage/maps/MapData.h"

// Stops play when health runs out and leads the player through to a second chance or to the result
// screen. Control runs through callbacks: an offer if its controller exists, then the stage's lose
// animations, then FinishLose, which goes home or shows the game over screen. Both ways of going
// on wind the song back and wait half a second before the countdown, while giving up stores the
// score. The shared gameState and animations.isDone decide which of these steps may still run.
void GameController::PreGameOver() {
  if (songID == Song::TutorialId && LevelController::ins->IsStoryMode()) return;  // it can't be lost
  if (IsOver()) return;
  DebugLog::Log("PreGameOver");
  Halt(GameState::GAME_OVER);
  musicController->PauseMusic();
  PauseVideos();
  LogSongFail();
  Phone::Vibrate(Pulse::Failure);
  if (!PreGameOverController::Instance) return StartLoseRoad();
  // By the next frame whoever dealt the blow has noted what it was.
  StartRoutine(CoroutineUtil::WaitThenInvoke(0, [this] { ShowPreGameOverOffer(); }));
}

void GameController::ShowPreGameOverOffer() {
  PreGameOverController::Instance->PreGameOver(Bind([this] { OnPreGameOverDone(); }));
}
void GameController::OnPreGameOverDone() { StartLoseRoad(); }

void GameController::StartLoseRoad() {
  healthBar->UpdateBar();
  if (SaveStore::isFirstTutorialPlay) {
    AddStageAnimation(mapData->listLoseAnimation, "maps/TutorialLoseDialogCanvas");
    SaveStore::isFirstTutorialPlay = false;
    // Makes FinishLose go to the home scene, so this first loss never reaches the game over
    // screen.
    isSongEnded = true;
  }
  if (mapData->listLoseAnimation.empty()) return FinishLose();
  // Holds back ContinueAfterRevival until FinishLose sets it again.
  animations.isDone = false;
  animations.playing = mapData->listLoseAnimation;
  animations.routine = StartRoutine(LoseAnimationRoutine());
}

Routine<> GameController::LoseAnimationRoutine() {
  animations.onDone = [this] { FinishLose(); };
  co_await LastAnimationsRoutine();
  FinishLose();
}

void GameController::FinishLose() {
  AudioManager2::Instance()->StopBGM();
  animations.isDone = true;
  isSongEnded ? LoadScene(SCENE_HOME) : ShowGameOver();
}

void GameController::ShowGameOver() {
  DebugLog::Log("GameOver");
  gameState = GameState::GAME_OVER;
  FocusCharacter(nullptr);
  gameUI->ShowGameOverScreen(mapData->animCustomGameOver);
  AdsManager::SetBanner(true);
}

void GameController::CheckAndShowRevivalPopup() {
  const LevelController& level = *LevelController::ins;
  // The count must stay below the limit: with a limit of 2, counts 0 and 1 get the replay screen
  // and 2 ends the song. Practice mode has no limit.
  const bool isOffered = level.IsPracticeMode() || level.numRevival < GameConfig::NUMBER_REVIVAL_TIME;
  isOffered ? gameUI->ShowReplayScreen() : gameOver();
}

// ---- Going on ----------------------------------------------------------------------------------------

void GameController::Revival(bool half) {
  // Once gameOver() has moved the state on to PRE_GAME_OVER, the song can't be revived.
  if (gameState != GameState::GAME_OVER) return;
  ++LevelController::ins->numRevival;
  healthBar->SetPlayerHealth(half ? run.health.MAX_HEALTH / 2 : run.health.MAX_HEALTH);
  if (PlayerHealth2::ins) PlayerHealth2::ins->RecoverFull();
  RollBackPlay();
  StartRoutine(CoroutineUtil::WaitThenInvoke(0.5f, [this] { ContinueAfterRevival(); }));
}

// Winds back as Revival does, but neither counts as a revival nor sets health here.
void GameController::ResumeGameAndGetReward() {
  if (IsOver()) return;
  Halt(GameState::PREPARING);
  if (LuckyItemManager::ins) LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
  RollBackPlay();
  StartRoutine(CoroutineUtil::WaitThenInvoke(0.5f, [this] { ContinueAfterReward(); }));
}

// Missed notes are judged, and would come down to the line once more.
void GameController::RemoveMissedNotes() {
  // Gathered first and ended afterwards, so that notes isn't changed while ForEach walks through
  // it.
  std::vector<BoxBase*> missed;
  notes.ForEach([&](BoxBase& note) {
    if (note.isTriggerMissed && !note.isTouched) missed.push_back(&note);
  });
  for (BoxBase* note : missed) note->endMoving();
}

// Music, notes and videos go back together. For a while then the player can't lose health.
void GameController::RollBackPlay() {
  RemoveMissedNotes();
  const float before = clock.MusicTime();
  RollBackSong(GameConfig::TIME_MUSIC_ROLLBACK_AFTER_REVIVAL);
  // Measured from the clock, so the videos follow the way the music really went: from 42 to 39
  // gives 3, and a video at 41.5 goes to 38.5. One at 2 stops at 0.
  const float wayBack = before - clock.MusicTime();
  for (auto* video : mapData->Object()->GetAllInChildren<VideoPlayer>(true))
    if (mapData->videoPlayer != video) video->SetTime(std::max(0.f, video->Time() - wayBack));
  // Must come after the rollback, as it counts from the new music time: at 39 with 5 seconds,
  // health is protected until 44.
  run.health.unDyingUntilTime = clock.MusicTime() + GameConfig::TIME_UNDYING_AFTER_REVIVAL;
  musicController->ChangeBPM(musicController->bpm);
}

void GameController::ContinueAfterRevival() {
  if (!animations.isDone || !musicController->CanStartGame()) return;
  isGameStarted = touches.canTouchedNote = true;
  // Leaves GAME_OVER, so a further call of Revival does nothing.
  gameState = GameState::PREPARING;
  WakeAnimators();
  for (const Ref<Character>& singer :
       {mapData->CurrentMyPlayer(), mapData->CurrentOpPlayer(), mapData->CurrentGirlFriendPlayer()})
    if (singer) singer->Idle(musicController->bpm);
  BeginCountDown(false);
}
void GameController::ContinueAfterReward() { ContinueAfterRevival(); }

// ---- Giving up ---------------------------------------------------------------------------------------

void GameController::gameOver() {
  // Despite its name, this state comes after GAME_OVER and marks the final end. A second call
  // stops here, so the score isn't added twice.
  if (gameState == GameState::PRE_GAME_OVER) return;
  Halt(GameState::PRE_GAME_OVER);
  LevelController::ins->AddScore(run.score, isCustomSong);
  BoostEffectState::Reset();
  GoToResultScreen(GameResultType::LOSE);
}

// Called from PreGameOver, so a loss is logged even if the player then goes on, with the score at
// that moment.
void GameController::LogSongFail() {
  AnalyticsService::Instance().GameEvents.ProgressionFail(StatisticsName(), run.score);
}
