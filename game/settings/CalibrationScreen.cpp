/*
 * Shared ground for the screens that measure a sound delay, and the pad that the player taps on
 * them. Enable silences the background music and another source that is playing, and remembers
 * what it stopped, so that Disable brings back just that. A tap leaves the pad through onPress,
 * and the listener can ask SincePress how old the touch already is.
 */
#include "game/settings/CalibrationScreen.h"

#include "engine/app/Engine.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/UiFinder.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/play/song/GameController.h"
#include "game/settings/SettingScreen.h"

// Takes a tap as it comes down. A button would wait until the finger leaves. The keys of the lanes tap it, too,
// and so does Space: they may be late in another way than a mouse.
class TapPad : public Component, public PressHandler {
 public:
  Event<> onPress;

  void Enable() override {
    for (const auto& keys : GameController::laneKeys)
      for (const char* key : keys) TapWith(key);
    TapWith("space");
  }
  void PointerDown(const Pointer&) override { onPress.Invoke(); }
  void PointerUp(const Pointer&) override {}

  FIELDS(onPress)

 private:
  void TapWith(const char* key) {
    // A key acts as a touch in the middle of the pad, and as none while the pad is inactive or
    // covered.
    Input::BindKeyToTouch(this, key, [this]() -> std::optional<Vec2> {
      if (!IsActive() || UiFinder::CoverOf(*Object())) return std::nullopt;
      return UiFinder::CenterOf(*Object());
    });
  }
};
REGISTER(TapPad);

float CalibrationScreen::SoundLead() {
  return GameConfig::DELAY_TIME_PLAY_MUSIC + GameConfig::DELAY_TIME_CUSTOM_DEFAULT;
}

float CalibrationScreen::SincePress() {
  // The first touch that began counts. Without one the age is 0, which leaves the caller's time as
  // it is.
  for (const Touch& touch : Input::Touches())
    if (touch.phase == TouchPhase::Began) return float(Time::real - touch.time);
  return 0;
}

void CalibrationScreen::Enable() {
  AudioManager2& audio = *AudioManager2::Instance();
  wasMusicPlaying_ = audio.PauseBGM();
  const bool isOtherHeard = audio.otherMusic && audio.otherMusic->IsPlaying();
  // Kept only if it was playing, or Disable would start a source that was already paused.
  otherMusic_ = isOtherHeard ? audio.otherMusic : nullptr;
  if (otherMusic_) otherMusic_->Pause();
}

void CalibrationScreen::Disable() {
  if (auto* settings = Scenes::FindFirst<SettingScreen>(true)) settings->UpdateDelayTimeText();
  if (wasMusicPlaying_ && Engine::IsRunning()) AudioManager2::Instance()->PlayBGM();
  if (otherMusic_) otherMusic_->UnPause();
}
