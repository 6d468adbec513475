/*
 * Tells taps, holds and drags apart by looking at the pointer each frame. The first frame of a
 * touch notes the icon under it; after kHold seconds, Hold highlights the place of a singer on
 * stage or begins to drag one from the tray. Follow remembers the place under the picture, and
 * Drop hands it to the icon and sets off its click. Both a drop and an interruption end in LetGo,
 * which puts the tray, the picture and the state back.
 */
#include "game/loopmixer/mix/LoopCharacterIconDragAndDrop.h"

#include <cmath>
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

}  // namespace

void LoopCharacterIconDragAndDrop::Start() { image->Object()->SetActive(false); }

void LoopCharacterIconDragAndDrop::Frame() {
  // A drag that is under way when play stops or a preview begins is given up without a drop.
  if (!Scene().IsPlaying() || Scene().IsPreviewing()) return LetGo();
  if (isDragging_) return Input::IsPointerHeld() ? Follow() : Drop();
  if (!Input::IsPointerHeld()) return LetGo();
  if (holdTime_ == 0) {  // a quick hand is elsewhere by the time that it holds
    start_ = Input::PointerPosition();
    const SceneObject* touched = UiPointer::ObjectAt(start_);
    icon = touched ? touched->GetInParents<LoopCharacterIcon>() : nullptr;
  }
  // Taken before the time is added, so Hold runs only in the frame that crosses the limit: going
  // from 0.19 to 0.21 it does, from 0.21 to 0.23 no more.
  const bool isTap = holdTime_ < kHold;
  holdTime_ += Time::delta;
  if (isTap && holdTime_ >= kHold) Hold();
}

// Along its row, a hand scrolls a tray that is too long; across, it pulls somebody out.
bool LoopCharacterIconDragAndDrop::IsScrolling() const {
  const auto& tray = Scene().listIconScrollRect;
  if (!tray || !tray->IsScrolling()) return false;
  const Vec2 way = Input::PointerPosition() - start_, hidden = tray->Hidden();
  // A hand that went 30 sideways and 10 up is judged by the width that the tray hides: more than 1
  // means scrolling, otherwise the hold goes on.
  return (std::abs(way.x) > std::abs(way.y) ? hidden.x : hidden.y) > 1;
}

void LoopCharacterIconDragAndDrop::Hold() {
  if (!icon || !icon->isDownloaded || IsScrolling()) return;
  if (icon->IsSelected()) {
    // With isLongTouch set, the icon's OnClick returns at once, so a look at who it is doesn't
    // take the singer off.
    isHighlighting_ = icon->isLongTouch = true;
    return Scene().HighlightCharacterSlot(icon->slot.Get());
  }
  // LetGo shows this picture again without a check of its own, so no drag may begin without one.
  if (!icon->icon) return;
  isDragging_ = true;
  if (const auto& tray = Scene().listIconScrollRect)
    trayMoves_ = {std::exchange(tray->horizontal, false), std::exchange(tray->vertical, false)};
  image->sprite = icon->icon->sprite;
  image->material = icon->icon->material;
  image->Object()->SetActive(true);
  icon->icon->Object()->SetActive(false);
  // Places the picture in the same frame, so it doesn't first show where the last drag ended.
  Follow();
}

void LoopCharacterIconDragAndDrop::Follow() {
  image->Object()->SetPosition(Canvas::Of(*Object())->ToWorld(Input::PointerPosition()));
  const auto below = Scene().GetLoopCharacterSlotByPosition(image->Area());
  // Only on entering a place, or the animation would start anew each frame.
  if (below && below != over_) below->PlayAnimationSelect();
  over_ = below;
}

void LoopCharacterIconDragAndDrop::Drop() {
  // Copied because LetGo clears both, and it must run first: it also resets isLongTouch, which
  // would make the icon ignore the click below.
  const Ref<LoopCharacterIcon> dropped = icon;
  const Ref<LoopCharacterSlot> place = over_;
  LetGo();
  if (!dropped || !place || dropped->IsSelected()) return;
  // Set before the click, because OnSelect looks here for the place.
  dropped->tempSlot = place;
  dropped->InvokeAllOnClickEvent();
}

void LoopCharacterIconDragAndDrop::LetGo() {
  // LetGo also runs in each frame without a touch; the exchange makes the undoing happen once per
  // drag.
  if (std::exchange(isDragging_, false)) {
    if (const auto& tray = Scene().listIconScrollRect)
      std::tie(tray->horizontal, tray->vertical) = trayMoves_;
    image->Object()->SetActive(false);
    if (icon) icon->icon->Object()->SetActive(true);
  }
  if (std::exchange(isHighlighting_, false)) Scene().UnHighlightAllCharacterSlot();
  if (icon) icon->isLongTouch = false;
  icon = nullptr;
  over_ = nullptr;
  holdTime_ = 0;
}
