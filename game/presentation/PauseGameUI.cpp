/*
 * Restarts the level from the pause screen. The click sets time going at full speed, then a
 * routine stops the music, resets the boosts, starts the loading and replays the level after
 * ANIM_TIME.
 */
#include "game/presentation/PauseGameUI.h"

#include "engine/core/Time.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/foundation/config/GameConfig.h"
#include "game/play/BoostEffectState.h"
#include "game/play/GameController.h"

REGISTER(PauseGameUI);

void PauseGameUI::OnBtnReplayClick() {
  Time::scale = 1;
  StartRoutine(ReplayRoutine());
}

Routine<> PauseGameUI::ReplayRoutine() {
  AudioManager2::Instance()->StopBGM();
  BoostEffectState::Reset();
  GameController::THIS->StartLoadNextLevel();
  co_await Seconds(GameConfig::ANIM_TIME);
  GameController::THIS->ReplayLevel();
}
