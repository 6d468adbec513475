#include "game/foundation/widgets/OtherPlace.h"

#include <utility>

#include "engine/assets/PackClasses.h"
#include "engine/platform/Window.h"
#include "engine/ui/UiRect.h"

REGISTER(OtherPlace);

void OtherPlace::Use(bool used) {
  if (used == std::exchange(isUsed_, used)) return;
  UiRect& rect = UiRect::Of(*Object());
  const Vec2 min = std::exchange(anchorMin, rect.AnchorMin()),
             max = std::exchange(anchorMax, rect.AnchorMax());
  rect.SetAnchors(min, max);
  rect.SetPivot(std::exchange(pivot, rect.Pivot()));
  rect.SetAnchoredPosition(std::exchange(anchoredPosition, rect.AnchoredPosition()));
  rect.SetSizeDelta(std::exchange(sizeDelta, rect.SizeDelta()));
}

// Where it goes in a wide window.
class WidePlace : public OtherPlace {
 public:
  float ratio = 1.6f;  // a window is wide from here on

  void Enable() override { Frame(); }
  void Frame() override { Use(Screen::Width() >= ratio * Screen::Height()); }

  FIELDS_OF(OtherPlace, ratio)
};
REGISTER_FOR_PACKS(WidePlace);
