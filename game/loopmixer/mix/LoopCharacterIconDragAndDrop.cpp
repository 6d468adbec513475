#include "game/loopmixer/mix/LoopCharacterIconDragAndDrop.h"

#include <tuple>
#include <utility>

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/ScrollView.h"
#include "game/loopmixer/mix/LoopCharacterIcon.h"
#include "game/loopmixer/mix/LoopCharacterSlot.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"

REGISTER_FOR_PACKS(LoopCharacterIconDragAndDrop);

namespace {

constexpr float kHold = 0.2f;  // seconds until a touch is more than a tap

MusicLoopGameController& Scene() { return *MusicLoopGameController::instance; }

Ref<LoopCharacterIcon> IconBelowPointer() {
  const SceneObject* touched = UiPointer::ObjectAt(Input::PointerPosition());
  return touched ? touched->GetInParents<LoopCharacterIcon>() : nullptr;
}

}  // namespace

void LoopCharacterIconDragAndDrop::Start() { image->Object()->SetActive(false); }

void LoopCharacterIconDragAndDrop::Frame() {
  if (!Scene().IsPlaying() || Scene().IsPreviewing()) {
    if (icon) LetGo();
    return;
  }
  if (isDragging_) return Input::IsPointerHeld() ? Follow() : Drop();
  if (!Input::IsPointerHeld()) {
    if (holdTime_ > 0) LetGo();
    return;
  }
  if (holdTime_ == 0) pressed_ = IconBelowPointer();  // a quick hand has left it when it is held
  const bool isTap = holdTime_ < kHold;
  holdTime_ += Time::delta;
  if (isTap && holdTime_ >= kHold) Hold();
}

void LoopCharacterIconDragAndDrop::Hold() {
  const auto& tray = Scene().listIconScrollRect;
  // What scrolls stays below the hand. An icon that it has left is pulled out.
  const bool isScrolled =
      tray && tray->IsScrolling() && tray->Hidden() != Vec2{} && IconBelowPointer() == pressed_;
  if (!pressed_ || !pressed_->isDownloaded || isScrolled) return;
  icon = pressed_;
  if (icon->IsSelected()) {
    isHighlighting_ = icon->isLongTouch = true;
    return Scene().HighlightCharacterSlot(icon->slot.Get());
  }
  isDragging_ = true;
  if (tray) {
    trayMoves_ = {std::exchange(tray->horizontal, false), std::exchange(tray->vertical, false)};
    tray->SetScrolled(tray->Scrolled());  // from where the hand has pulled it
  }
  image->sprite = icon->icon->sprite;
  image->material = icon->icon->material;
  image->Object()->SetActive(true);
  icon->icon->Object()->SetActive(false);
  Follow();
}

void LoopCharacterIconDragAndDrop::Follow() {
  image->Object()->SetPosition(Canvas::Of(*Object())->ToWorld(Input::PointerPosition()));
  const auto below = Scene().GetLoopCharacterSlotByPosition(image->Area());
  if (below && below != over_) below->PlayAnimationSelect();
  over_ = below;
}

void LoopCharacterIconDragAndDrop::Drop() {
  const Ref<LoopCharacterIcon> dropped = icon;
  const Ref<LoopCharacterSlot> place = over_;
  LetGo();
  if (!dropped || !place || dropped->IsSelected()) return;
  dropped->tempSlot = place;
  dropped->InvokeAllOnClickEvent();
}

void LoopCharacterIconDragAndDrop::LetGo() {
  const auto& tray = Scene().listIconScrollRect;
  if (std::exchange(isDragging_, false) && tray) std::tie(tray->horizontal, tray->vertical) = trayMoves_;
  holdTime_ = 0;
  over_ = nullptr;
  image->Object()->SetActive(false);
  if (std::exchange(isHighlighting_, false)) Scene().UnHighlightAllCharacterSlot();
  if (!icon) return;
  icon->icon->Object()->SetActive(true);
  icon->isLongTouch = false;
  icon = nullptr;
}
