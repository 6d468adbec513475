/*
 * Turns a tap into feedback and an action. OnClicked plays the sound and vibrates, then calls
 * DoAction directly or after BlinkThenAct. All buttons share isOneBlinking, so a tap during a
 * blink still gives feedback, but a blinking button then doesn't act.
 */
#include "game/menus/ButtonController.h"

#include "engine/audio/AudioClip.h"
#include "engine/services/Desktop.h"
#include "engine/services/Phone.h"
#include "engine/ui/Button.h"
#include "game/basis/CoroutineFunction.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/audio/AudioManager2.h"
#include "game/online/RemoteConfig.h"
#include "game/save/SettingController.h"
#include "game/stage/scripting/OnTapSprite.h"

REGISTER(ButtonController);

namespace {

// Ties the flag to the life of the routine, so it is cleared even if the routine is dropped
// halfway.
struct IsBlinking {
  IsBlinking() { ButtonController::isOneBlinking = true; }
  ~IsBlinking() { ButtonController::isOneBlinking = false; }
};

// With the defaults 0.1, 0.5 and 0.25 the parts are hidden, shown, hidden, shown, hidden, then
// rest hidden and come back after about 0.75 seconds. The step must be above 0, or time never
// reaches total.
Routine<> BlinkParts(std::vector<Ref<SceneObject>> parts, float step, float total, float rest) {
  const IsBlinking blinking;
  const auto show = [&parts](bool visible) {
    for (const auto& part : parts)
      if (part) part->SetActive(visible);
  };
  bool visible = false;
  for (float time = 0; time < total; time += step, visible = !visible) {
    show(visible);
    co_await Seconds(step);
  }
  co_await Seconds(rest);
  show(true);
}

// Runs where scenes don't end it, or else no button could blink any more.
Routine<> BlinkThenAct(Ref<ButtonController> button) {
  const SceneObject* parent = (button->blinkTransform ? button->blinkTransform.Get() : button->Object());
  std::vector<Ref<SceneObject>> parts;
  // Takes only active children, because the blink ends by showing all its parts and would reveal
  // hidden ones.
  for (SceneObject* part : parent->Children())
    if (part->IsActiveSelf()) parts.push_back(part);
  co_await BlinkParts(parts, button->timeBlink, button->totalTimeBlink, button->delayTimeBlink);
  // The button may be gone after the waits. The flag is already cleared here, since BlinkParts has
  // ended.
  if (button) button->DoAction();
}

}  // namespace

void ButtonController::Start() {
  if (auto* button = Get<Button>()) button->onClick.Add(Bind([this] { OnClicked(); }));
  if (auto* sprite = Get<OnTapSprite>()) sprite->onTap.Add(Bind([this] { OnClicked(); }));
}

void ButtonController::Click() {
  if (auto* button = Get<Button>()) button->onClick.Invoke();
  OnClicked();
}

void ButtonController::OnClicked() {
  if (sound) {
    AudioManager2::Instance()->PlaySFX(sound);
  } else if (!soundName.empty()) {
    AudioManager2::Instance()->PlaySFX(soundName);
  }
  if (isVibrate && SettingController::isVibration) Phone::Vibrate(Pulse::Light);
  if (!isBlinking) return DoAction();
  if (!ButtonController::isOneBlinking) CoroutineFunction::Instance()->StartRoutine(BlinkThenAct(this));
}

void ButtonController::DoAction() {
  if (const auto* field = GameConfig::Find(gameConfigNameUrl))
    if (const auto* text = std::get_if<GameConfig::Text*>(&field->value)) url = **text;
  // The url found so far is passed along as the fallback.
  if (!remoteConfigNameUrl.empty()) url = RemoteConfig::GetRemoteString(remoteConfigNameUrl, url);
  const std::string link = url;  // the event may end this button
  onClickEvent.Invoke();
  if (!link.empty()) Desktop::OpenLink(link);
}
