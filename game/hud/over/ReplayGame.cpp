/*
 * Offers a revival after a defeat and lets a countdown of three seconds choose if the player does
 * not. Enable shows either the free button or the other one, and the end of the countdown does the
 * same as the button shown. Each way out calls Close, which stops the countdown so that it cannot
 * make a second choice.
 */
#include "game/hud/over/ReplayGame.h"

#include "engine/scene/SceneObject.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/widgets/TimeCountDown.h"
#include "game/hud/GameUI.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/save/SaveStore.h"

REGISTER(ReplayGame);

namespace {

constexpr int kSeconds = 3;

GameController& Game() { return *GameController::THIS; }
bool IsAtStartOfSong() {
  return Game().musicController->GetCurrentTimePlay() <= float(GameConfig::TIME_PLAY_SONG_FREE_REVIVAL);
}

void GoOn() { Game().gameUI->OnRevivalAdRewarded(); }
void GiveUp() {
  Game().gameOver();
  AlphaLoading::Instance()->EndLoading(0.5f);
}

}  // namespace

bool ReplayGame::IsFree() {
  const bool isNewPlayer = !SaveStore::isReplayScreenShown &&
                           SaveStore::GetPlayGameCount() <= GameConfig::TIME_PLAY_GAME_FREE_REVIVAL;
  return isNewPlayer || IsAtStartOfSong();
}

void ReplayGame::Enable() {
  // Decided once for the buttons and the countdown, so that the two agree. In Food mode a revival
  // is not free, even at the start of a song.
  const bool isFree = IsFree() && LevelController::ins->gameMode != GameMode::Food;
  btnFreeRevival->SetActive(isFree);
  btnRevival->SetActive(!isFree);
  adSign->SetActive(!LevelController::ins->IsPracticeMode());  // there, no ad has to be watched
  txtCountDown->StartRun(kSeconds,
                         Bind([this, isFree] { isFree ? FreeRevival() : ShowAdsRewardToRevival(); }));
}

void ReplayGame::ShowAdsRewardToRevival() {
  Close();
  if (LevelController::ins->IsPracticeMode()) return AdsManager::ShowBetween(true, GoOn);
  // The song goes on only through GoOn; both other callbacks, and a missing AdsManager, end the
  // game.
  AdsManager::ins ? AdsManager::ins->ShowRewardedInterstitialAd(GoOn, GiveUp, GiveUp) : GiveUp();
}

void ReplayGame::FreeRevival() {
  // True for a defeat at the start of the song. A new player who is forgiven further on gets a
  // revival with false.
  const bool half = IsAtStartOfSong();
  Close();
  Game().Revival(half);
  AudioManager2::Instance()->StopBGM();
}

void ReplayGame::Skip() {
  Close();
  Game().gameOver();
}

void ReplayGame::Close() {
  txtCountDown->Stop();
  Object()->SetActive(false);
}
