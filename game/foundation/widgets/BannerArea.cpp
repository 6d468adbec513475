/*
 * Lays out a strip at the foot of its canvas from the ratio of the banner's height to the width, a
 * static value that other widgets read as well. Each frame compares this ratio and the canvas's
 * width with those last laid out; only a difference moves the elements and tells the listeners.
 */
#include "game/foundation/widgets/BannerArea.h"

#include "engine/core/Numbers.h"
#include "engine/core/Stage.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "game/save/SaveStore.h"

REGISTER(BannerArea);

static OnReset reset([] { BannerArea::heightDevideWidth = 0; });

float BannerArea::Height() { return heightDevideWidth * float(Screen::Width()); }

void BannerArea::Wake() {
  ins = this;
  Object()->SetAsLastSibling();
}

void BannerArea::Frame() {
  if (SaveStore::isDebugMode && Input::IsKeyDown("b")) heightDevideWidth = 0.1f;  // as if there were one
  const Canvas* canvas = Canvas::Of(*Object());
  const float width = canvas ? UiRect::Of(*canvas->Object()).Size().x : 0;
  // appliedRatio_ begins at -1, which no banner has, so the first frame lays out even for a ratio
  // of 0.
  if (heightDevideWidth == appliedRatio_ && width == appliedWidth_) return;
  appliedRatio_ = heightDevideWidth;
  appliedWidth_ = width;
  LayOut(width);
}

void BannerArea::LayOut(float width) {
  constexpr float kMargin = 10;
  // On a canvas 640 wide, a ratio of 0.25 makes 10 + 160 = 170. The margin stays when there is no
  // banner.
  const float height = float(TruncToInt(kMargin + width * heightDevideWidth));
  UiRect& own = UiRect::Of(*Object());
  own.SetSize({own.Size().x, height - own.AnchoredPosition().y});
  for (const Ref<UiRect>& above : listReposition)
    if (above) above->SetBottom(height);
  // Listeners hear this, and one of the two events below, after a mere change of width too.
  onSizeChanged.Invoke();
  (heightDevideWidth > 0 ? onShowBanner : onHideBanner).Invoke();
}

void BannerArea::Show() { Object()->SetActive(true); }
void BannerArea::Hide() { Object()->SetActive(false); }

Vec3 BannerArea::ScreenToWorldInOtherCamera(Vec2 point, const Camera& camera) {
  const Vec3 world = camera.ScreenToWorld({point.x, point.y, 0});
  return {world.x, world.y, 0};
}
