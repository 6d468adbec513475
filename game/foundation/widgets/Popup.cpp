/*
 * Slides a panel to the anchored position of one of two markers. A new slide stops the one under
 * way and sets out from where the panel is now, so showing and hiding may interrupt each other.
 */
#include "game/foundation/widgets/Popup.h"

#include "engine/ui/UiRect.h"

REGISTER(Popup);

void Popup::showPopup() {
  isShown_ = true;
  (popup ? popup.Get() : Object())->SetActive(true);
  SlideTo(*showPos, 0.3f, Ease::OutBack);
}

void Popup::hidePopup() {
  isShown_ = false;
  SlideTo(*hidePos, 0.15f, Ease::InQuad);
}

void Popup::SlideTo(const UiRect& place, float seconds, Ease ease) {
  sliding_.Kill();
  UiRect& rect = UiRect::Of(*Object());
  const Vec2 from = rect.AnchoredPosition(), to = place.AnchoredPosition();
  sliding_ = Tweens::Value(Self(), 0, 1, seconds,
                           [&rect, from, to](float t) { rect.SetAnchoredPosition(from + (to - from) * t); })
                 .Ease(ease)
                 .RealTime();
}

void Popup::ReShow() { StartRoutine(HideAndShow()); }

Routine<> Popup::HideAndShow() {
  hidePopup();
  // Hiding takes 0.15 seconds, so the panel rests for 0.05 before it returns.
  co_await RealSeconds(0.2f);
  showPopup();
}
