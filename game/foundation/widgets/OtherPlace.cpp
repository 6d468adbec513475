/*
 * Lets several components on one object each offer another rectangle for it. Use notes whether its
 * place is wanted, looks through all of them for the one shown and the one that should be, and
 * swaps only if these differ. The usual rectangle is kept in the fields of the place that is
 * shown, so at most one may be shown at a time.
 */
#include "game/foundation/widgets/OtherPlace.h"

#include <algorithm>
#include <utility>

#include "engine/assets/PackClasses.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "game/foundation/widgets/ShowAnimation.h"

REGISTER(OtherPlace);
REGISTER(LowRowPlace);

void OtherPlace::Use(bool used) {
  if (used == std::exchange(isUsed_, used)) return;
  const std::vector<OtherPlace*> all = Object()->GetAll<OtherPlace>();
  const auto shown = std::ranges::find(all, true, &OtherPlace::isShown_);
  const auto wanted = std::ranges::find(all, true, &OtherPlace::isUsed_);
  if (shown == wanted) return;
  // What slides in, or will do so, belongs where its way ends.
  UiRect& rect = UiRect::Of(*Object());
  auto* slide = Object()->Get<ShowAnimation>();
  const Vec2 away = slide ? slide->Distance() : Vec2{};
  // Taken off for the swap and added again after it, so that no place is stored with the offset of
  // a slide.
  rect.SetAnchoredPosition(rect.AnchoredPosition() - away);
  // This brings the usual rectangle back first; otherwise the wanted place would store the other
  // one as the usual.
  if (shown != all.end()) (*shown)->Swap();
  if (wanted != all.end()) (*wanted)->Swap();
  if (slide) slide->defaultPosition = rect.AnchoredPosition();
  rect.SetAnchoredPosition(rect.AnchoredPosition() + away);
}

// Exchanges the fields with the rectangle's values, so the same call shows the place and takes it
// back.
void OtherPlace::Swap() {
  UiRect& rect = UiRect::Of(*Object());
  const Vec2 min = std::exchange(anchorMin, rect.AnchorMin()),
             max = std::exchange(anchorMax, rect.AnchorMax());
  rect.SetAnchors(min, max);
  rect.SetPivot(std::exchange(pivot, rect.Pivot()));
  rect.SetAnchoredPosition(std::exchange(anchoredPosition, rect.AnchoredPosition()));
  rect.SetSizeDelta(std::exchange(sizeDelta, rect.SizeDelta()));
  isShown_ = !isShown_;
}

void OtherPlace::CopyTo(SceneObject& object) const {
  auto* copy = static_cast<OtherPlace*>(object.Add(Class()));
  copy->Use(false);  // it may have begun at once, and knows no place yet
  const UiRect& rect = UiRect::Of(object);
  copy->anchorMin = anchorMin;
  copy->anchorMax = anchorMax;
  copy->pivot = rect.Pivot();
  copy->anchoredPosition = anchoredPosition;
  copy->sizeDelta = rect.SizeDelta();
  // With anchors apart in x the width follows the parent, and this place's value applies;
  // otherwise the object keeps its own width.
  if (anchorMin.x != anchorMax.x) copy->sizeDelta.x = sizeDelta.x;
}

// Where it goes in a wide window.
class WidePlace : public OtherPlace {
 public:
  float ratio = 1.6f;  // a window is wide from here on

  void Enable() override { Frame(); }
  // Use returns early when nothing has changed, so it can be asked every frame. With 1.6, a window
  // of 1600 by 900 is wide, as 1.6 * 900 = 1440.
  void Frame() override { Use(Screen::Width() >= ratio * Screen::Height()); }

  FIELDS_OF(OtherPlace, ratio)
};
REGISTER_FOR_PACKS(WidePlace);
