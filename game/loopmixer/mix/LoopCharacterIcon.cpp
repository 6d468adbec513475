/*
 * Moves a singer between the tray and the stage, and keeps icon and slot pointing at each other. A
 * tap downloads the singer if need be; otherwise it goes through OnSelect or OnUnSelect and is
 * recorded as a pair of slot and icon indexes. OnSelect takes the place from tempSlot, or else the
 * scene's selected slot, and TakePlace fills it. Swapping for the partner of the other mix uses
 * the same steps, so the place is kept.
 */
#include "game/loopmixer/mix/LoopCharacterIcon.h"

#include "engine/assets/PackClasses.h"
#include "engine/services/Phone.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/basis/DebugLog.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(LoopCharacterIcon);

namespace {

MusicLoopGameController& Scene() { return *MusicLoopGameController::instance; }

void Record(const LoopCharacterSlot* slot, const LoopCharacterIcon* icon) {
  LoopGameActionTrackingController::Instance()->AddActionTrackingData(
      LoopGameActionType::OnClick, Scene().IndexOfSlot(slot), Scene().IndexOfIcon(icon));
}

}  // namespace

void LoopCharacterIcon::Start() {
  if (character) UpdateState();
}

void LoopCharacterIcon::UpdateState() { IsSelected() ? OnSelect() : OnUnSelect(); }

void LoopCharacterIcon::ShowPicture() {
  if (icon && character) icon->sprite = IsSelected() ? character->icon : character->iconDie;
}

void LoopCharacterIcon::OnClick() {
  if (isLongTouch) return;
  if (onIconClick) onIconClick();
  onIconClickEvent.Invoke();
  // This tap only starts the download; it puts nobody on the stage.
  if (!isDownloaded) return Download();

  // Read once, since both branches change the state and the vibration still depends on it.
  const bool isLeaving = IsSelected();
  if (isLeaving) {
    // Recorded before OnUnSelect, which clears the slot.
    Record(slot.Get(), this);
    tempSlot = nullptr;  // a recording names the place that is left, too
    OnUnSelect();
  } else {
    // Asked for before OnSelect, which clears tempSlot and may move the selection on to the next
    // slot.
    const Ref<LoopCharacterSlot> target = Target();
    OnSelect();
    if (target) Record(target.Get(), this);  // who only changes the mix has left it by now
  }
  if (!SettingController::isVibration) return;
  Phone::Vibrate(isLeaving ? Pulse::Failure : Pulse::Success);
  DebugLog::Log(isLeaving ? "Haptic Failure" : "Haptic Success");
}

Ref<LoopCharacterSlot> LoopCharacterIcon::Target() const {
  return tempSlot ? tempSlot : Scene().GetSelectedSlot();
}

void LoopCharacterIcon::OnSelect() {
  const Ref<LoopCharacterSlot> target = Target();
  if (!target) {
    state = LoopIconState::UnSelected;
    ShowPicture();
    return DebugLog::Log("No empty slot");
  }
  TakePlace(target);
  // A singer sent to some other place leaves the selection where it is.
  if (target == Scene().GetSelectedSlot()) Scene().SelectNextSlot();
  tempSlot = nullptr;
  onSelectEvent.Invoke();
}

// Whoever stands there leaves first.
void LoopCharacterIcon::TakePlace(Ref<LoopCharacterSlot> place) {
  // Has to happen while place->icon still names the old icon; once overwritten, that icon would
  // stay Selected with its slot set.
  if (!place->IsDefaultCharacter() && place->icon) place->icon->OnUnSelect();
  slot = place;
  state = LoopIconState::Selected;
  place->icon = this;
  place->SetCharacter(character);
  ShowPicture();
}

void LoopCharacterIcon::OnUnSelect() {
  state = LoopIconState::UnSelected;
  // The slot is cleared before RemoveCharacter runs, so this icon no longer claims the place
  // during that call.
  if (const auto left = std::exchange(slot, nullptr)) left->RemoveCharacter();
  ShowPicture();
  onUnSelectEvent.Invoke();
}

void LoopCharacterIcon::SendTo(Ref<SceneObject> place) {
  // No object, or one without a slot, clears the target, and the next tap goes to the selected
  // slot.
  tempSlot = place ? place->Get<LoopCharacterSlot>() : nullptr;
}

void LoopCharacterIcon::ChangeCharacter(Ref<LoopCharacter> other) {
  character = other;
  if (IsSelected() && slot) slot->SetCharacter(other);
  ShowPicture();
}

void LoopCharacterIcon::SwapCharacter(bool glitch) {
  if (!character) return;
  Ref<LoopCharacter> partner = character->swapCharacter;
  // Who has no partner leaves the stage but stays in the tray.
  if (!partner) {
    if (slot && slot->icon) slot->icon->OnUnSelect();
    return;
  }
  // If the partner is of the wrong mix, its own link is tried. For a pair that leads back to this
  // character, which is then already the right one, and nothing changes.
  if (partner->isGlitch != glitch) partner = partner->swapCharacter;
  if (!partner || partner->isGlitch != glitch || partner == character) return;
  if (IsSelected() && !slot) return;
  // Kept aside because OnUnSelect clears slot, and the partner is to stand in the same place.
  const Ref<LoopCharacterSlot> place = slot;
  if (place && place->icon) place->icon->OnUnSelect();
  character = partner;
  place ? TakePlace(place) : ShowPicture();
}

// As a tap would, with whatever else listens to the button.
void LoopCharacterIcon::InvokeAllOnClickEvent() {
  if (auto* button = Get<Button>()) button->onClick.Invoke();
}

void LoopCharacterIcon::OnDownloaded(Ref<SceneObject> loaded) {
  // Raises onDownloaded before the new singer is assigned, so listeners still find the old
  // character here.
  DownloadAsset::OnDownloaded(loaded);
  if (!loaded) return;
  auto* own = Instantiate(loaded, Object())->Get<LoopCharacter>();
  if (!own) return;
  own->Object()->SetActive(false);
  character = own;
  UpdateState();
}
