#include "game/settings/CalibrationScreen.h"

#include "engine/app/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Pointer.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/settings/SettingScreen.h"

// Takes a tap as it comes down. A button would wait until the finger leaves.
class TapPad : public Component, public PressHandler {
 public:
  Event<> onPress;

  void PointerDown(const Pointer&) override { onPress.Invoke(); }
  void PointerUp(const Pointer&) override {}

  FIELDS(onPress)
};
REGISTER(TapPad);

float CalibrationScreen::SoundLead() {
  return GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT;
}

float CalibrationScreen::SincePress() {
  for (const Touch& touch : Input::Touches())
    if (touch.phase == TouchPhase::Began) return float(Time::real - touch.time);
  return 0;
}

void CalibrationScreen::Enable() {
  AudioManager2& audio = *AudioManager2::Instance();
  wasMusicPlaying_ = audio.IsPlayingBGM();
  audio.PauseBGM();
  const bool isOtherHeard = audio.otherMusic && audio.otherMusic->IsPlaying();
  otherMusic_ = isOtherHeard ? audio.otherMusic : nullptr;
  if (otherMusic_) otherMusic_->Pause();
}

void CalibrationScreen::Disable() {
  if (auto* settings = Scenes::FindFirst<SettingScreen>(true)) settings->UpdateDelayTimeText();
  if (wasMusicPlaying_ && Engine::IsRunning()) AudioManager2::Instance()->PlayBGM();
  if (otherMusic_) otherMusic_->UnPause();
}
