// The song is over: its result, and the ways on to the next song, back, or home.

#include "engine/assets/Resources.h"
#include "game/ads/AdsManager.h"
#include "game/basis/AnalyticsService.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/hud/GameUI.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/AudioDeviceUtil.h"
#include "game/save/SaveStore.h"
#include "game/stage/maps/MapData.h"

// ---- The end -----------------------------------------------------------------------------------------

void GameController::EndSong() {
  // Lets the end run once: a song that is already over, or being left, isn't scored again.
  if (IsOver()) return;
  DebugLog::Log("Song end. Start bonus time");
  // Has to come before the score and the hits are read below, or held notes would be missing from
  // the result.
  notes.ForEach([](BoxBase& note) { note.touchEnd(); });  // what is still held counts
  Halt(GameState::PRE_GAME_OVER);
  musicController->PauseMusic();
  LevelController::ins->EndSong();
  LevelController::ins->AddScore(run.score, isCustomSong);
  FocusCharacter(nullptr);
  // The first tutorial writes no result: isSongEnded later sends GoToResultScreen home instead.
  if (SaveStore::isFirstTutorialPlay) {
    AddStageAnimation(mapData->listEndAnimation, "maps/TutorialWinDialogCanvas");
    SaveStore::isFirstTutorialPlay = false;
    isSongEnded = true;
  } else {
    KeepWin();
  }
  if (ShouldRecommendLatency()) {
    AddStageAnimation(mapData->listEndAnimation, "maps/TutorialAdjustLatencyAudioCanvas");
    SaveStore::SetLatencyDialogShown(1);
  }
  // Checked only now, as the lines above may have added to the list. Without animations the result
  // follows at once.
  if (mapData->listEndAnimation.empty()) return FinishWin();
  animations.isDone = false;
  animations.playing = mapData->listEndAnimation;
  animations.routine = StartRoutine(EndAnimationRoutine());
}

bool GameController::ShouldRecommendLatency() const {
  return GameConfig::ADJUST_LATENCY_ENABLE > 0 && !SaveStore::IsLatencyDialogShown() &&
         AudioDeviceUtil::IsBluetoothOutput() && songID != Song::TutorialId &&
         LevelController::ins->CanShowRecommendAdjustLatencyAudioDialog();
}

// If nothing can be loaded from the path, the list stays as it was and the song ends without that
// animation.
void GameController::AddStageAnimation(std::vector<Ref<SceneObject>>& list, const std::string& path) {
  SceneObject* stage = mapData->Object();
  if (!stage->IsActive()) stage = background.Get();  // some modes have another in front
  if (const auto* original = Resources::Load<SceneObject>(path)) list.push_back(Instantiate(original, stage));
}

Routine<> GameController::EndAnimationRoutine() {
  // Set before the wait, so that skipping the animations still leads to FinishWin.
  animations.onDone = [this] { FinishWin(); };
  co_await LastAnimationsRoutine();
  FinishWin();
}

// The caller has to fill animations.playing first. The list is handed on as a copy, so later
// changes to it don't reach the animations that run.
Routine<> GameController::LastAnimationsRoutine() {
  AdsManager::SetBanner(true);
  gameUI->StartAnimation();
  FocusCharacter(nullptr);
  if (mapData->backgroundMusicEnd)
    AudioManager2::Instance()->PlayBGMusicTemp(mapData->backgroundMusicEnd, true);
  co_await Seconds(GameConfig::ANIM_TIME);
  co_await PlayAnimationsRoutine(animations.playing);
}

void GameController::FinishWin() {
  AudioManager2::Instance()->StopBGM();
  animations.isDone = true;
  if (mapData->musicInst) AudioManager2::Instance()->PlayBGMusicTemp(mapData->musicInst, true);
  BoostEffectState::Reset();
  AdsManager::SetBanner(true);
  ShowWinResult();
}

// The part that somebody has chosen may be over before it could be lost, or before a note came.
static GameResultType ResultOf(const Hits& hits) {
  // One note hit is enough to win: of 120 notes, 119 missed is a victory and 120 missed a defeat.
  // With no notes at all, 0 > 0 is false, so that is a defeat too.
  return hits.Total() > hits.missCount ? GameResultType::WIN : GameResultType::LOSE;
}

void GameController::KeepWin() {
  // A defeat isn't written here but in GoToResultScreen, which in turn leaves out a victory, so
  // neither is written twice.
  if (ResultOf(run.hits) == GameResultType::WIN) WriteSongResult(GameResultType::WIN);
}
void GameController::ShowWinResult() { GoToResultScreen(ResultOf(run.hits)); }

void GameController::GoToResultScreen(GameResultType result) {
  if (isSongEnded) return LoadScene(SCENE_HOME);
  if (result != GameResultType::WIN) WriteSongResult(result);  // a victory is kept already
  LoadScene(SCENE_GAME_RESULT());
}

// ---- The next song -----------------------------------------------------------------------------------

void GameController::OnBtnNextClick() {
  LevelController::ins->IsClearWeek() ? gameUI->ShowWeekClearScreen() : NextLevel();
}

void GameController::OnBtnClearWeekClick() {
  LevelController::ins->ClearWeek();
  NextLevel();
}

void GameController::NextLevel() {
  Halt(GameState::PRE_GAME_OVER);
  LogSongComplete();
  LevelController& level = *LevelController::ins;
  // The first value is complete before NextSong is called, so `played` is still the song that has
  // just ended when the two are compared.
  const SongPtr played = level.GetCurrentSong(), next = level.NextSong();
  EnterSong(next == played ? nullptr : next);  // it was the last one
}

void GameController::SkipTutorial() {
  // Keeps a late tap from moving on a second time while the song is already ending.
  if (IsOver()) return;
  musicController->PauseMusic();
  SaveStore::isFirstTutorialPlay = false;
  NextLevel();
}

void GameController::LogSongComplete() {
  AnalyticsService::Instance().GameEvents.ProgressionComplete(StatisticsName(), run.score);
}

void GameController::EnterSong(SongPtr next) {
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  // No song means home. The cast to void gives both branches the same type, as StartRoutine
  // returns a handle and GoToHome nothing.
  next ? void(StartRoutine(EnterSongRoutine(next))) : GoToHome();
}

Routine<> GameController::EnterSongRoutine(SongPtr next) {
  co_await EnterGameCor(this, RequestNextSong(next));
  // Three things can have happened by now: the next scene is loading, a popup waits for an answer,
  // or neither. Only in the last case would the player be stuck here, so that one goes home.
  const bool isAsked = CommonPopup::ins()->container->IsActive();  // it leads home itself
  if (!isLoadingScene && !isAsked) GoToHome();                     // the next one can't be had
}

// ---- This one again, or the one before ---------------------------------------------------------------

void GameController::ReplayLevel() {
  Halt(GameState::PRE_GAME_OVER);
  Reload(LevelController::ins->ReplaySong());
}

void GameController::PreviousLevel() {
  Halt(GameState::PRE_GAME_OVER);
  EnterSong(LevelController::ins->PreviousSong());
}

// The song only decides between the two ways; ReloadRoutine doesn't get it and asks
// LevelController for the scene.
void GameController::Reload(const SongPtr& song) { song ? void(StartRoutine(ReloadRoutine())) : GoToHome(); }

Routine<> GameController::ReloadRoutine() {
  SceneLoading::Instance()->StartLoading();
  co_await Seconds(GameConfig::ANIM_TIME);
  AudioManager2::Instance()->StopBGM();
  // Loading goes on behind the ad, and the scene is let in when the ad's callback runs. It has to
  // start before ShowBetween, because NextLevelCorFinish does nothing while there is no load.
  StartLoadNextLevel();
  AdsManager::ShowBetween(true, Bind([this] { NextLevelCorFinish(); }));
}

void GameController::StartLoadNextLevel() {
  // A load that was started earlier is kept, so calling this ahead of ReloadRoutine, as
  // PlayAgainAs does, doesn't load the scene twice.
  if (!asyncSceneLoad) asyncSceneLoad = Scenes::LoadInBackground(LevelController::GetSceneGameName(), true);
}
void GameController::NextLevelCorFinish() {
  if (asyncSceneLoad) asyncSceneLoad->allowed = true;
}

// Goes straight to the scene of the current mode, without loading screen, ad or background load.
void GameController::ReloadScene() {
  AudioManager2::Instance()->StopBGM();
  Scenes::Load(LevelController::GetSceneGameName());
}

// ---- Home --------------------------------------------------------------------------------------------

void GameController::GoToHome() {
  Halt(GameState::PRE_GAME_OVER);
  SaveStore::isFirstTutorialPlay = false;
  AudioManager2::Instance()->StopBGM();
  SceneLoadingIcon::Instance()->StartLoading();
  AdsManager::SetBanner(true);
  StartRoutine(GoToHomeRoutine());
}

Routine<> GameController::GoToHomeRoutine() {
  // Gives the loading icon, started in GoToHome, time to come in before the ad or the next scene.
  co_await Seconds(SceneLoadingIcon::Instance()->animTime);
  const bool isEvent = LevelController::ins && LevelController::ins->gameMode == GameMode::EventMode;
  const std::string& scene = isEvent ? SCENE_EVENT_REGULAR : SCENE_MODE_SELECT();
  // The scene name is captured as a copy, though `scene` is a reference: the callback may run
  // after this routine has ended. It doesn't use the controller either.
  AdsManager::ShowBetween(true, [scene] {
    SetScreenOrientation(scene);
    Scenes::Load(scene);
  });
}
