/*
 * Runs a loop mix while it is played: singers taking and leaving slots, solo and mute, the dark
 * mix, restarts, and the choice of slots and icons. A slot counts as taken when it holds somebody
 * other than its default character, and much here hangs on that test. Each change of singers goes
 * to the music clock, to the events and, if there is one, to the trigger manager. The solo, mute
 * and remove buttons act on selectedSlot, which OnSelectSlot sets.
 */
#include "game/loopmixer/mix/MusicLoopGameController.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/LoopGameActionTrackingController.h"
#include "game/loopmixer/mix/LoopMusicController.h"
#include "game/stage/triggers/TriggerManagers.h"

REGISTER_FOR_PACKS(MusicLoopGameController);

namespace {

bool IsTaken(const Ref<LoopCharacterSlot>& slot) { return slot && !slot->IsDefaultCharacter(); }

void ShowAd() {
  AdsManager::ShowBetween(true, [] {});
}

// Finds an object by identity, not by value, and gives -1 if it isn't listed. Null gives -1 too,
// even if the list holds an empty reference that would match it.
template <class T>
int IndexIn(const std::vector<Ref<T>>& list, const T* wanted) {
  const auto found = std::ranges::find_if(list, [&](const Ref<T>& one) { return one.Get() == wanted; });
  return !wanted || found == list.end() ? -1 : int(found - list.begin());
}

}  // namespace

void MusicLoopGameController::ResumeGame() {
  // Does nothing during a playback, so the state stays as PauseGame or the start left it.
  if (!IsPreviewing()) gameState = LoopGameState::PLAYING;
}
bool MusicLoopGameController::IsPreviewing() const {
  return LoopGameActionTrackingController::Instance()->isPreviewingRecorded;
}

// ---- Singers come and go -----------------------------------------------------------------------------

void MusicLoopGameController::OnAddCharacter(Ref<LoopCharacter> character, LoopCharacterSlot* slot) {
  onCharacterAddEvent.Invoke();
  CharacterChanged(true);
  // Such a singer switches the whole mix and adds no loop of his own, so he leaves before the
  // clock and the ad counter are touched. If both flags are set, dark wins.
  if (character->isTurnOnHorror || character->isTurnOffHorror) {
    SetHorror(character->isTurnOnHorror);
    if (!IsPreviewing()) ShowAd();
    return;
  }
  if (!character->musicLoop.ClipOf(0)) return;
  // The slot must already hold the new singer, as the count reads the slots. The first one on an
  // empty stage starts the clock afresh instead of waiting for the next loop.
  if (GetNumCharacterOnSlot() == 1) loopMusicController->Restart();
  loopMusicController->AddMusic(*slot);
  // With a limit of 5, four singers pass, and the fifth brings the ad and sets the counter back to
  // 0. A playback counts as well but shows nothing.
  if (++addedCharacterCount < GameConfig::NUM_LOOP_CHARACTER_SHOW_ADS || IsPreviewing()) return;
  addedCharacterCount = 0;
  ShowAd();
}

void MusicLoopGameController::OnRemoveCharacter(Ref<LoopCharacter>, LoopCharacterSlot* slot) {
  loopMusicController->RemoveMusic(slot);
  onRemoveCharacterEvent.Invoke();
  CharacterChanged(false);
  if (IsTaken(GetSelectedSlot())) SelectNextSlot();  // there is room again
}

void MusicLoopGameController::OnTapCharacter(Ref<LoopCharacter> character) {
  DebugLog::Log("OnTapCharacter: " + character->Object()->name);
  loopMusicController->RemoveMusic(selectedSlot.Get());
  onRemoveCharacterEvent.Invoke();
  CharacterChanged(false);
}

void MusicLoopGameController::CharacterChanged(bool isAdded) {
  onCharacterChangeEvent.Invoke();
  if (!CharacterLoopTriggerManager::instance) return;
  // One slot without a number is enough to number all of them by their x, from the left. A copy is
  // sorted, because the order of loopCharacterSlots itself is what IndexOfSlot reports and
  // recorded actions refer to.
  if (std::ranges::any_of(loopCharacterSlots, [](const auto& slot) { return slot->index < 0; })) {
    auto fromLeft = loopCharacterSlots;
    std::ranges::stable_sort(fromLeft, {}, [](const auto& slot) { return slot->Object()->Position().x; });
    for (size_t i = 0; i < fromLeft.size(); ++i) fromLeft[i]->index = int(i);
  }
  // The two lists run in parallel: indexes[i] is the place of characters[i].
  std::vector<Ref<Character>> characters;
  std::vector<int> indexes;
  for (const auto& slot : loopCharacterSlots) {
    if (!IsTaken(slot)) continue;
    characters.push_back(slot->character);
    indexes.push_back(slot->index);
  }
  CharacterLoopTriggerManager::instance->SetLoopCharacters(std::move(characters), std::move(indexes),
                                                           isAdded);
}

int MusicLoopGameController::GetNumCharacterOnSlot() const {
  return int(std::ranges::count_if(loopCharacterSlots, IsTaken));
}

// Singers stand in front of those who keep the free places; among them, whoever came last is in front.
void MusicLoopGameController::UpdateLoopCharacterLayer() {
  // Each slot's own offset is taken off, so that singers are compared by their common base; it is
  // added again when the new order is set.
  const auto order = [](const auto& slot) { return slot->character->GetSortingOrder() - slot->offsetLayer; };
  std::vector<Ref<LoopCharacterSlot>> taken, all;
  for (const auto& slot : loopCharacterSlots) {
    // A slot without a character has no sorting order to read, so it must stay out of both lists.
    if (!slot->character) continue;
    all.push_back(slot);
    if (IsTaken(slot)) taken.push_back(slot);
  }
  if (taken.empty()) return;
  const int lowest = order(*std::ranges::min_element(all, {}, order));
  std::ranges::stable_sort(taken, {}, order);
  // Numbers are dealt out anew from the lowest one, so they don't grow with each arrival. With a
  // lowest of 10, no offsets and taken slots at 12 and 15, these become 11 and 12, and the free
  // places get 10.
  for (size_t i = 0; i < taken.size(); ++i)
    taken[i]->character->SetSortingOrder(int(i) + lowest + taken[i]->offsetLayer + 1);
  for (const auto& slot : all)
    if (!IsTaken(slot)) slot->character->SetSortingOrder(lowest);
}

void MusicLoopGameController::HighlightCharacterSlot(const LoopCharacterSlot* slot) {
  for (const auto& one : loopCharacterSlots) {
    if (!IsTaken(one)) continue;
    // Saved before the highlight changes anything, since UnHighlightAllCharacterSlot restores this
    // state. Both methods pass over free places.
    one->SaveCurrentState();
    one->SetHighlight(one.Get() == slot);
  }
}
void MusicLoopGameController::UnHighlightAllCharacterSlot() {
  for (const auto& slot : loopCharacterSlots)
    if (IsTaken(slot)) slot->RestoreLastState();
}

// ---- Solo, mute, remove ------------------------------------------------------------------------------

void MusicLoopGameController::OnButtonSoloClick() {
  if (!selectedSlot) return;
  selectedSlot->ToggleSolo();
  ApplySolo(*selectedSlot);
}

// Sets the given state instead of toggling it, and records the action with the indexes of slot and
// icon; the icon's is -1 if the slot has none.
void MusicLoopGameController::SetCharacterSoloState(LoopCharacterSlot* slot, bool solo) {
  slot->SetSolo(solo);
  ApplySolo(*slot);
  LoopGameActionTrackingController::Instance()->AddActionTrackingData(
      LoopGameActionType::ToggleSolo, IndexOfSlot(slot), IndexOfIcon(slot->icon.Get()));
}

// Expects isSolo of the chosen slot to be set already. Solo on A mutes B and C; solo on B then
// mutes A, ends its solo and lets B be heard. When solo ends, every slot is unmuted, also one that
// was muted by hand before.
void MusicLoopGameController::ApplySolo(const LoopCharacterSlot& chosen) {
  const bool isSolo = chosen.isSolo;
  for (const auto& slot : loopCharacterSlots) {
    const bool isOther = slot.Get() != &chosen;
    slot->SetMute(isSolo && isOther);
    if (isSolo && isOther) slot->SetSolo(false);
  }
}

void MusicLoopGameController::OnButtonMuteClick() {
  if (selectedSlot) selectedSlot->ToggleMute();
}

void MusicLoopGameController::OnButtonRemoveClick() {
  // Held in a local, because sending the singer away can end in SelectNextSlot and move
  // selectedSlot to another place.
  const Ref<LoopCharacterSlot> slot = selectedSlot;
  if (!slot || !slot->icon) return;
  slot->icon->OnUnSelect();
  if (!slot->isSolo) return;
  // The solo button works on selectedSlot, so the old slot is put back for it; toggling there ends
  // the solo.
  selectedSlot = slot;
  OnButtonSoloClick();  // the others are heard again
}

// ---- Light and dark ----------------------------------------------------------------------------------

void MusicLoopGameController::OnHorror() { SetHorror(true); }
void MusicLoopGameController::OnNormal() { SetHorror(false); }
void MusicLoopGameController::SwapCharacter() { SetHorror(!isHorror); }

// The default music is chosen before the clock restarts, and listeners are told last, when slots
// and icons have changed over. There is no early exit for a mix that is already in this state: the
// loop begins again all the same.
void MusicLoopGameController::SetHorror(bool horror) {
  isHorror = horror;
  loopMusicController->SetDefaultMusic(horror);
  loopMusicController->Restart();
  for (const auto& slot : loopCharacterSlots) slot->SetDefaultCharacter(horror);
  for (const auto& icon : loopCharacterIcons) icon->SwapCharacter(horror);
  (horror ? onHorror : onNormal).Invoke();
}

// ---- From the beginning ------------------------------------------------------------------------------

void MusicLoopGameController::OnClickButtonRestart() {
  // A restart by hand is refused until the slots are ready, and while a recording is played back.
  if (!IsPlaying() || IsPreviewing()) return;
  ShowAd();
  OnRestartAll();
  // Recorded by the button, not in OnRestartAll. Both indexes are -1, as the action is about the
  // whole mix.
  LoopGameActionTrackingController::Instance()->AddActionTrackingData(LoopGameActionType::RestartAll, -1, -1);
}

void MusicLoopGameController::OnRestartAll() {
  UnSelectAllIcons();
  loopMusicController->Restart();
  for (const auto& slot : loopCharacterSlots) {
    slot->SetMute(false);
    slot->SetSolo(false);
  }
  onRestart.Invoke();
}

// ---- Places and icons --------------------------------------------------------------------------------

void MusicLoopGameController::SelectSlot(LoopCharacterSlot* slot) {
  // The others are released first, so that one place at most is selected.
  UnSelectAll();
  slot->Select();
}
void MusicLoopGameController::OnSelectSlot(LoopCharacterSlot* slot) { selectedSlot = slot; }
void MusicLoopGameController::SelectNextSlot() {
  // On a full stage the selection stays as it is; OnRemoveCharacter tries again when somebody
  // leaves.
  if (const auto empty = GetEmptySlot()) SelectSlot(empty.Get());
}

// A place without a marker can't be chosen: only some icons lead there.
Ref<LoopCharacterSlot> MusicLoopGameController::GetEmptySlot() const {
  const auto isFree = [](const auto& slot) { return !IsTaken(slot) && slot->gSelected; };
  const auto found = std::ranges::find_if(loopCharacterSlots, isFree);
  return found == loopCharacterSlots.end() ? nullptr : *found;
}
// Asks the slots themselves instead of trusting selectedSlot, and gives null when none is
// selected.
Ref<LoopCharacterSlot> MusicLoopGameController::GetSelectedSlot() const {
  const auto found = std::ranges::find_if(loopCharacterSlots, [](auto& slot) { return slot->IsSelected(); });
  return found == loopCharacterSlots.end() ? nullptr : *found;
}

void MusicLoopGameController::UnSelectAll() {
  for (const auto& slot : loopCharacterSlots) slot->UnSelect();
}
void MusicLoopGameController::UnSelectAllIcons() {
  for (const auto& icon : loopCharacterIcons) icon->OnUnSelect();
}

int MusicLoopGameController::IndexOfIcon(const LoopCharacterIcon* icon) const {
  return IndexIn<LoopCharacterIcon>(loopCharacterIcons, icon);
}
int MusicLoopGameController::IndexOfSlot(const LoopCharacterSlot* slot) const {
  return IndexIn<LoopCharacterSlot>(loopCharacterSlots, slot);
}

void MusicLoopGameController::SetIconsClickable(bool clickable) {
  for (const auto& icon : loopCharacterIcons)
    if (auto* button = icon->Get<Button>()) button->interactable = clickable;
}

Ref<LoopCharacterSlot> MusicLoopGameController::GetLoopCharacterSlotByPosition(const UiRect& picture) const {
  constexpr float kTaller = 1.5f;  // heads stand out of their places
  // The map camera goes first when there is one, as in StageView; the picture's centre on the
  // screen is turned into a world point through it.
  const Camera* camera = mapCamera ? mapCamera.Get() : mainCamera.Get();
  if (!camera) return nullptr;
  const Vec2 world = camera->ScreenToWorld(picture.ScreenRect().Center());
  // Where two enlarged places overlap, the earlier one in the list wins.
  for (const auto& slot : loopCharacterSlots)
    if (slot->boxCollider2D && slot->boxCollider2D->Contains(world, kTaller)) return slot;
  return nullptr;
}
