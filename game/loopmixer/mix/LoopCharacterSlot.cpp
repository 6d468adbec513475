/*
 * Keeps one figure standing in a stage slot, a singer or the default keeper, and turns touches on
 * it into selection, mute, solo or removal. SetCharacter is the path for each change of figure: it
 * lets the previous one go, places the next, unmutes the slot and updates the countdown bar. Frame
 * follows one touch from press to release, and EndTouch decides what it meant.
 * MusicLoopGameController::instance must exist, since the music clock, the other slots and the
 * icons are reached through it.
 */
#include "game/loopmixer/mix/LoopCharacterSlot.h"

#include "engine/assets/PackClasses.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/core/Unicode.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Slider.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterIconDragAndDrop.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/LoopMusicController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(LoopCharacterSlot);

namespace {

constexpr float kLongTouch = 0.5f;  // seconds
constexpr float kSwipe = 50;        // pixels
constexpr float kHop = 0.5f;        // height and seconds

MusicLoopGameController& Scene() { return *MusicLoopGameController::instance; }

}  // namespace

void LoopCharacterSlot::Start() {
  if (!boxCollider2D) boxCollider2D = Get<BoxCollider>();
}

Routine<> LoopCharacterSlot::Init() {
  if (!character) SetCharacter(defaultCharacter);  // a quick player has called somebody already
  co_await Seconds(0.1f);
}

// ---- Who stands there --------------------------------------------------------------------------------

bool LoopCharacterSlot::IsDefaultCharacter() const {
  // Names are compared, not references, because the figure on stage may be an instantiated copy;
  // SetCharacter gives the copy the name of its source for this. An empty slot, or one without a
  // keeper, counts as default too.
  return !character || !defaultCharacter ||
         ToLower(character->Object()->name) == ToLower(defaultCharacter->Object()->name);
}

void LoopCharacterSlot::SetCharacter(Ref<LoopCharacter> next) {
  if (!next) return;
  // A figure that stands in the scene is used itself and only hidden when it leaves; any other is
  // instantiated under this slot.
  next->dontDestroy = next->StandsInScene();
  // LetGo looks at `character` through IsDefaultCharacter, so it has to run before the assignment.
  if (character) LetGo(*character);
  character = next->dontDestroy ? next.Get() : Instantiate(next, Object());
  character->Object()->name = next->Object()->name;
  Place(*character);
  Scene().UpdateLoopCharacterLayer();
  SetMute(false);
  if (!IsDefaultCharacter()) Scene().OnAddCharacter(character, this);
  // Without an icon the bar is left as it is, so RemoveCharacter clears `icon` only after the
  // keeper is back and the bar hidden.
  if (icon) IsDefaultCharacter() ? HideTimeBar() : ShowTimeBar();
}

void LoopCharacterSlot::LetGo(LoopCharacter& previous) {
  Scene().loopMusicController->Remove(previous.Object());
  previous.loopCharacterSlot = nullptr;
  if (!previous.dontDestroy) return DestroyLater(previous.Object());
  // Brings a hop still under way to its end, so that a figure used again later is not left
  // halfway.
  Tweens::Complete(previous.Object()->Self());
  previous.StopAnimationLoop();
  if (!IsDefaultCharacter()) previous.SetSortingOrder(previous.GetSortingOrder() - offsetLayer);
  previous.Object()->SetActive(false);
}

void LoopCharacterSlot::Place(LoopCharacter& next) {
  SceneObject* object = next.Object();
  object->SetParent(Object(), false);
  object->SetActive(true);
  object->SetLayer(Object()->Layer(), true);
  object->SetLocalScale(next.customScale);
  next.SetPosition(Feet());
  next.loopCharacterSlot = this;
  if (next.spriteRenderers.empty()) next.LoadSpriteRenderer();

  // Relies on SetCharacter having assigned and named `character` already, because the test looks
  // at that and not at `next`.
  if (IsDefaultCharacter()) {
    if (customCharacterDefaultMaterial) next.SetMaterial(customCharacterDefaultMaterial);
  } else {
    next.SetSortingOrder(next.GetSortingOrder() + offsetLayer + Scene().GetNumCharacterOnSlot());
    if (isCustomCharacterColor)
      Tweens::Delayed(next.Self(), 0.001f, [this, &next] { next.SetColor(customCharacterColor); });
    if (customCharacterMaterial) next.SetMaterial(customCharacterMaterial);
  }
  Scene().loopMusicController->Add(object);

  // The figure starts lower by kHop and rises back to the height it was given: from -2.25 to -1.75
  // in half a second, for example, overshooting a little on the way because of OutBack.
  const float y = object->LocalPosition().y;
  object->SetLocalPosition({object->LocalPosition().x, y - kHop, object->LocalPosition().z});
  Tweens::LocalMoveY(object, y, kHop).Ease(Ease::OutBack);
}

Vec3 LoopCharacterSlot::Feet() const {
  // The slot's vertical scale stretches the whole offset: at scale 2 the default -1.75 puts the
  // feet 3.5 units below the slot.
  return Object()->Position() + offsetPosition * Object()->WorldScale().y;
}

// Puts the new keeper on stage at once, whoever stands there; ChangeDefaultCharacter leaves a
// singer alone.
void LoopCharacterSlot::SetDefaultCharacter(Ref<LoopCharacter> keeper) {
  defaultCharacter = keeper;
  SetCharacter(keeper);
}

void LoopCharacterSlot::SetDefaultCharacter(bool isGlitch) {
  if (!defaultCharacter || defaultCharacter->isGlitch == isGlitch || !defaultCharacter->swapCharacter) return;
  ChangeDefaultCharacter(defaultCharacter->swapCharacter);
}

void LoopCharacterSlot::ChangeDefaultCharacter(Ref<LoopCharacter> keeper) {
  // Asked before the assignment: afterwards the old keeper, having another name than the new one,
  // would pass for a singer and stay.
  const bool isShown = IsDefaultCharacter();
  defaultCharacter = keeper;
  if (isShown) SetCharacter(keeper);
}

void LoopCharacterSlot::RemoveCharacter() {
  // Held for the scene's callback, because SetCharacter puts the keeper into `character`.
  const Ref<LoopCharacter> previous = character;
  SetCharacter(defaultCharacter);
  icon = nullptr;
  Scene().OnRemoveCharacter(previous, this);
}

// ---- The bar that runs out until the singer comes in -------------------------------------------------

void LoopCharacterSlot::ShowTimeBar() {
  if (!timeBarSlider) {
    SceneObject* bar = Instantiate(Resources::Load<SceneObject>("Prefabs/Tunklet/TimeBarCanvas"), Object());
    if (!bar) return;
    timeBarSlider = bar->GetInChildren<Slider>(true);
  }
  const LoopMusicController& clock = *Scene().loopMusicController;
  const float remaining = clock.GetLoopTimeRemaining();
  SceneObject* bar = timeBarSlider->Object();
  bar->SetActive(remaining > 0);
  if (remaining <= 0) return;
  bar->Parent()->SetPosition(Feet());
  // Ends the countdown of an earlier singer; otherwise two tweens would move the slider, and the
  // older one would hide the bar too soon.
  Tweens::Kill(timeBarSlider->Self());
  // With 3 seconds left of a loop of 8 the slider starts at 0.375 and reaches 0 after those 3
  // seconds.
  timeBarSlider->SetValue(remaining / clock.TIME_LOOP);
  Tweens::Value(timeBarSlider->Self(), timeBarSlider->Value(), 0, remaining,
                [bar = timeBarSlider.Get()](float value) { bar->SetValue(value); })
      .Ease(Ease::Linear)
      .OnDone([this] { HideTimeBar(); });
}

void LoopCharacterSlot::HideTimeBar() {
  if (!timeBarSlider) return;
  Tweens::Kill(timeBarSlider->Self());
  timeBarSlider->Object()->SetActive(false);
}

// ---- What is heard -----------------------------------------------------------------------------------

void LoopCharacterSlot::PlayMusic(int loopIndex, float loopLength) {
  HideTimeBar();  // also when the loops began anew before it ran out
  if (character && audioSource) character->PlayLoop(*audioSource, loopIndex, loopLength);
}

void LoopCharacterSlot::SetMute(bool mute) {
  if (!audioSource) return;
  isMute = mute;
  // Muting only turns the volume down and does not stop the source, so a singer who is unmuted is
  // still in step with the others.
  audioSource->volume = mute ? 0 : SettingController::CurrentVolume;
  if (character) character->SetMute(mute);
}

void LoopCharacterSlot::ToggleMute() {
  if (!character) return;
  SetMute(!isMute);
  Record(int(LoopGameActionType::ToggleMute));
}

// Only the flag is flipped and recorded; nothing here changes what is heard.
void LoopCharacterSlot::ToggleSolo() {
  isSolo = !isSolo;
  Record(int(LoopGameActionType::ToggleSolo));
}

void LoopCharacterSlot::Record(int actionType) const {
  // Positions are stored instead of pointers, so that a replay can look them up in the lists of
  // its own mix.
  LoopGameActionTrackingController::Instance()->AddActionTrackingData(
      LoopGameActionType(actionType), Scene().IndexOfSlot(this), Scene().IndexOfIcon(icon.Get()));
}

void LoopCharacterSlot::SaveCurrentState() {
  lastMute = isMute;
  lastSolo = isSolo;
}
void LoopCharacterSlot::RestoreLastState() {
  // Goes through SetMute so that the volume follows the flag. Unlike the toggles, this is not
  // recorded.
  SetMute(lastMute);
  isSolo = lastSolo;
}
void LoopCharacterSlot::SetHighlight(bool on) {
  if (character) character->SetAlpha(on ? 1 : 0.5f);
}

// ---- Selection ---------------------------------------------------------------------------------------

void LoopCharacterSlot::Select() {
  if (gSelected) gSelected->SetActive(true);
  if (IsDefaultCharacter()) PlayAnimationSelect();
  Scene().OnSelectSlot(this);
}
void LoopCharacterSlot::UnSelect() {
  if (gSelected) gSelected->SetActive(false);
}
// The marker object is itself the state, so a slot without one never counts as selected.
bool LoopCharacterSlot::IsSelected() const { return gSelected && gSelected->IsActiveSelf(); }
void LoopCharacterSlot::PlayAnimationSelect() {
  if (character) character->PlayAnimationByName("select");
}

// A slot with its keeper is selected for the next singer. A singer who came by an icon is selected
// and has the mute toggled; one without an icon gets neither.
void LoopCharacterSlot::OnClick() {
  Scene().UnSelectAll();
  if (IsDefaultCharacter()) return Select();
  if (!icon) return;
  Scene().OnSelectSlot(this);
  if (gSelected) gSelected->SetActive(true);
  ToggleMute();
}

// ---- Touches -----------------------------------------------------------------------------------------

bool LoopCharacterSlot::IsPointerOnIt() const {
  const Camera* camera = Scene().mapCamera ? Scene().mapCamera.Get() : Camera::Main();
  // Only the topmost collider counts, so a slot behind another one does not react.
  return camera && boxCollider2D &&
         BoxCollider::TopAt(camera->ScreenToWorld(Input::PointerPosition())) == boxCollider2D.Get();
}

void LoopCharacterSlot::Frame() {
  const auto* drag = Scene().currentLoopCharacterIconDragAndDrop.Get();
  if (!Scene().IsPlaying() || Scene().IsPreviewing() || (drag && drag->IsDragging())) return;

  if (Input::IsPointerDown() && !UiPointer::IsOverUi(Input::PointerPosition()) && IsPointerOnIt()) {
    isTouching_ = true;
    longTouchFired_ = false;
    touchTime_ = 0;
    touchStart_ = touchEnd_ = Input::PointerPosition();
    return;
  }
  if (!isTouching_) return;
  touchEnd_ = Input::PointerPosition();
  touchTime_ += Time::delta;
  const bool isSwipe = (touchEnd_ - touchStart_).Length() > kSwipe;
  // Letting go, moving more than 50 pixels and leaving the collider all end the touch; EndTouch
  // tells them apart.
  if (!Input::IsPointerHeld() || isSwipe || !IsPointerOnIt()) return EndTouch();
  // The solo starts once per touch, after half a second, and needs a singer with an icon. It lasts
  // until EndTouch.
  if (longTouchFired_ || touchTime_ < kLongTouch || !icon) return;
  longTouchFired_ = true;
  Scene().SetCharacterSoloState(this, true);
}

void LoopCharacterSlot::EndTouch() {
  isTouching_ = false;
  // A touch that started a solo only ends it, and is not taken for a tap or a swipe as well.
  if (longTouchFired_) return Scene().SetCharacterSoloState(this, false);
  if ((touchEnd_ - touchStart_).Length() <= kSwipe) return OnClick();
  // Only a swipe towards lower y goes on: from 300 to 200 it removes the singer, from 200 to 300
  // it does nothing.
  if (touchEnd_.y >= touchStart_.y || !icon) return;
  icon->InvokeAllOnClickEvent();  // takes the singer off
  Scene().SelectSlot(this);
}
