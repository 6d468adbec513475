/*
 * Pauses the menu music while the screen is enabled, then refreshes the delay shown in the
 * settings and resumes only music that was playing before.
 */
#include "game/selection/CalibrationScreen.h"

#include "engine/app/Engine.h"
#include "engine/scene/Scenes.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/selection/SettingScreen.h"

void CalibrationScreen::Enable() {
  // Must be asked before the pause, or the answer would be no.
  wasMusicPlaying_ = AudioManager2::Instance()->IsPlayingBGM();
  AudioManager2::Instance()->PauseBGM();
}

void CalibrationScreen::Disable() {
  if (auto* settings = Scenes::FindFirst<SettingScreen>(true)) settings->UpdateDelayTimeText();
  if (wasMusicPlaying_ && Engine::IsRunning()) AudioManager2::Instance()->PlayBGM();
}
