/*
 * Drives the scene after a song, from the first panel to the scene that follows. Each way out runs
 * as a coroutine, and isLeaving_ is the lock between them: whoever sets it first wins, and only a
 * next song that can't be entered opens it again. A replay goes through more stages: it starts
 * loading the play scene in the background, waits for the loading icon, asks the level to replay,
 * shows an ad, and then either offers a boost or lets the held scene in. The held load lives in
 * nextSceneLoad, which is filled once at most.
 */
#include "game/result/GameResultSceneController.h"

#include "engine/animation/Animator.h"
#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/ads/AdsManager.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/GameActivityCenter.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "game/hud/over/GameOverController.h"
#include "game/rewards/ResultRules.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"

REGISTER(GameResultSceneController);

static LevelController& Level() { return *LevelController::ins; }

void GameResultSceneController::Wake() {
  SceneController::Wake();
  ins = this;
}

void GameResultSceneController::Start() {
  SceneController::Start();
  EndLoading();
  OpenResult();
}

// ---- Panels ------------------------------------------------------------------------------------------

void GameResultSceneController::OpenResult() {
  ShowResultScreen();
  const DataTransaction& result = *DataTransaction::Instance();
  GameActivityPtr activity;
  if (result.IsWin()) {
    activity = std::make_shared<FinishedSongActivity>(result.matchRecorder);
  } else {
    // Both kinds of activity carry the same match recorder; the type alone tells a win from a
    // loss.
    activity = std::make_shared<GameOverActivity>(result.matchRecorder);
  }
  GameActivityCenter::Instance()->PushActivity(activity);
}

void GameResultSceneController::ShowResultScreen() { gGameResult->SetActive(true); }

void GameResultSceneController::ShowWeekClearScreen() {
  const auto hasGift = [] {  // a character who can still be won
    const auto& characters = SelectedCharacterResource::Instance()->boyfriends;
    return characters && characters->HasAdUnlockableLocked("");
  };
  // The Christmas panel needs all four: the event switched on, the panel present in the scene, a
  // week above 0, and a character still locked that an ad could unlock. Otherwise the plain panel
  // shows.
  const bool isXmas = GameConfig::EVENT_XMAS > 0 && gWeekClearXmas && Level().currentWeek > 0 && hasGift();
  (isXmas ? gWeekClearXmas : gWeekClear)->SetActive(true);
  gGameResult->SetActive(false);
}

void GameResultSceneController::ShowGameOverScreen(Ref<Animator> animator) {
  if (animator) {
    // The game over panel is handed the animator before it is activated further down, so it has it
    // from its first moment.
    if (auto* panel = gGameOver->Get<GameOverController>()) panel->animator = animator;
    animator->Object()->SetActive(true);
  }
  gGameOver->SetActive(true);
}

void GameResultSceneController::ShowBoostItemAutoUse(BoostItemType type) {
  if (type == BoostItemType::LuckyStar) itemLuckyStarBoostUseAutoPopup->SetActive(true);
  if (type == BoostItemType::GhostTap) itemGhostTappingBoostUseAutoPopup->SetActive(true);
  if (type == BoostItemType::Health) itemBoostUseAutoPopup->SetActive(true);
}

// ---- The next song -----------------------------------------------------------------------------------

void GameResultSceneController::OnBtnNextClick() {
  // After the last song of a week the panel comes first, and its button goes on through
  // OnBtnClearWeekClick.
  Level().IsClearWeek() ? ShowWeekClearScreen() : NextLevel();
}

void GameResultSceneController::OnBtnClearWeekClick() {
  if (isLeaving_) return;
  // The week is cleared before NextLevel picks the song that follows, and behind the check, so
  // that a second click doesn't clear again.
  Level().ClearWeek();
  NextLevel();
}

void GameResultSceneController::NextLevel() {
  if (isLeaving_) return;
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  LevelController& level = Level();
  const bool isTest =
      level.gameMode == GameMode::CharacterTest || level.gameMode == GameMode::CharacterTestV2;
  const SongPtr played = level.GetCurrentSong();
  // Read before NextSong is asked, because EnterSongCor has to put both back if the new song can't
  // be entered.
  const int playedIndex = level.currentSongId, playedWeek = level.currentWeek;
  // The character test modes have no next song; the null sends them to the menu just below.
  const SongPtr next = isTest ? nullptr : level.NextSong();
  if (!next || next == played) return OnBtnHomeClick();  // it was the last one
  isLeaving_ = true;
  StartRoutine(EnterSongCor(next, playedIndex, playedWeek));
}

Routine<> GameResultSceneController::EnterSongCor(SongPtr song, int playedIndex, int playedWeek) {
  co_await EnterGameCor(this, RequestNextSong(song));
  isLeaving_ = false;  // it can't be played: other ways are open again, and it is still the next one
  Level().currentSongId = playedIndex;
  Level().currentWeek = playedWeek;
}

// ---- To the menu -------------------------------------------------------------------------------------

void GameResultSceneController::OnBtnHomeClick() {
  if (isLeaving_) return;
  isLeaving_ = true;
  StartRoutine(BackToMenuCor());
}

Routine<> GameResultSceneController::BackToMenuCor() {
  AudioManager2::Instance()->StopBGM();
  SceneLoadingIcon::Instance()->StartLoading();
  co_await Seconds(SceneLoadingIcon::Instance()->animTime);
  LevelController& level = Level();
  // The mode is read before the ad, and the closure carries only the finished scene name.
  const std::string menu = level.gameMode == GameMode::EventMode ? SCENE_EVENT_REGULAR : SCENE_MODE_SELECT();
  AdsManager::ShowBetween(true, [menu] { Scenes::Load(menu); });
}

// ---- The same song again -----------------------------------------------------------------------------

void GameResultSceneController::OnBtnReplayClick() {
  // isReplayPress is not reset here, so one press counts for the whole life of the scene.
  // NextLevelCorFinish also reads it to decide on an offer.
  if (isReplayPress || isLeaving_) return;
  isReplayPress = true;
  StartRoutine(ReplayCor());
}

Routine<> GameResultSceneController::ReplayCor() {
  AudioManager2::Instance()->StopBGM();
  SceneLoadingIcon::Instance()->StartLoading();
  // Loading starts before the wait, so that the time of the animation and of the ad is already
  // used for it.
  StartLoadNextLevel();
  co_await Seconds(SceneLoadingIcon::Instance()->animTime);
  ReplayLevel();
}

void GameResultSceneController::ReplayLevel() {
  // The home button is not blocked by isReplayPress, so the player may have left during the wait
  // in ReplayCor.
  if (isLeaving_) return;
  // If the level can't replay the song, the way leads to the menu. This is asked before isLeaving_
  // is set, since OnBtnHomeClick would otherwise turn back at once.
  if (!Level().ReplaySong()) return OnBtnHomeClick();
  isLeaving_ = true;
  StartRoutine(ReplayWithAdsCor());
}

Routine<> GameResultSceneController::ReplayWithAdsCor() {
  SceneLoading::Instance()->StartLoading();
  co_await Seconds(GameConfig::ANIM_TIME);
  AudioManager2::Instance()->StopBGM();
  AdsManager::ShowBetween(true, Bind([this] { NextLevelCorFinish(); }));
}

void GameResultSceneController::StartLoadNextLevel() {
  // A load that is already held is kept, together with its scene name.
  if (nextSceneLoad) return;
  nextSceneName = LevelController::GetSceneGameName();
  LoadHeld(nextSceneName);
}

void GameResultSceneController::LoadHeld(const std::string& scene) {
  if (!nextSceneLoad) nextSceneLoad = Scenes::LoadInBackground(scene, true);
}

void GameResultSceneController::NextLevelCorFinish() {
  const bool isWin = DataTransaction::Instance()->IsWin();
  DebugLog::Log("NextLevelCorFinish :: isWin = " + ToText(isWin) +
                " -- isReplayPress = " + ToText(isReplayPress));
  const auto offers = ResultRules::BoostsToOffer(
      BoostEffectState::usedInLastSong, Level().HasGhostTappingItem(), Level().HasLuckyStarBoostItem());
  // A boost is offered only on a replay after a loss, and only if one is left to offer. In the
  // other cases the scene is let in directly.
  if (isWin || !isReplayPress || offers.empty()) return AllowActiveScene();
  // The loading screen has to go, or it would cover the offer.
  EndLoading();
  ShowBoostItemAutoUse(Random::Pick(offers));
}

void GameResultSceneController::AllowActiveScene() {
  // A load that the base class has under way goes first; the held one is not touched then.
  if (loadingOperation) return SceneController::AllowActiveScene();
  if (!nextSceneLoad) {  // there is no such scene
    Scenes::Load(SCENE_MODE_SELECT());
    return;
  }
  SceneLoading::Instance()->StartLoading();  // an offer stood in its place
  if (!Level().IsPCMode()) {
    nextSceneLoad->allowed = true;
    return;
  }
  // The screen turns first.
  SetScreenOrientation(nextSceneName);
  // The closure holds the load itself and not this controller, so it needs nothing of the scene
  // when the wait ends.
  StartRoutine(CoroutineUtil::WaitThenInvoke(1, [load = nextSceneLoad] { load->allowed = true; }));
}
