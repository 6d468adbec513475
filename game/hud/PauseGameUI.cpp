/*
 * A tap brings up the loading cover and starts a routine, which stops the music, resets the boosts
 * and announces the next load, then waits ANIM_TIME before the controller replays the level.
 */
#include "game/hud/PauseGameUI.h"

#include "engine/core/Time.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/play/song/GameController.h"
#include "game/rewards/boosts/BoostEffectState.h"

REGISTER(PauseGameUI);

void PauseGameUI::OnBtnReplayClick() {
  Time::scale = 1;
  SceneLoading::Instance()->StartLoading();  // at once: another tap would be for the play that ends
  StartRoutine(ReplayRoutine());
}

Routine<> PauseGameUI::ReplayRoutine() {
  AudioManager2::Instance()->StopBGM();
  BoostEffectState::Reset();
  GameController::THIS->StartLoadNextLevel();
  co_await Seconds(GameConfig::ANIM_TIME);
  GameController::THIS->ReplayLevel();
}
