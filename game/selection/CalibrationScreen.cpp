#include "game/selection/CalibrationScreen.h"

#include "engine/app/Engine.h"
#include "engine/scene/Scenes.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/save/SettingController.h"

void CalibrationScreen::Enable() {
  wasMusicPlaying_ = AudioManager2::Instance()->IsPlayingBGM();
  AudioManager2::Instance()->PauseBGM();
}

void CalibrationScreen::Disable() {
  if (auto* settings = Scenes::FindFirst<SettingController>(true)) settings->UpdateDelayTimeText();
  if (wasMusicPlaying_ && Engine::IsRunning()) AudioManager2::Instance()->PlayBGM();
}
