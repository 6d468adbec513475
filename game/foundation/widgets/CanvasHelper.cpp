/*
 * Anchors one element to the part of the canvas that the screen's safe area and the banner leave
 * free. This is worked out at the start, whenever the window is resized, and when a frame finds
 * another banner ratio than the one last used.
 */
#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/platform/Window.h"
#include "engine/scene/Needs.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "game/foundation/widgets/BannerArea.h"

// Keeps the element "SafeArea" of its canvas clear of notches, rounded corners and the ad banner, however the
// screen is held.
class CanvasHelper : public Component, public HasNeeds {
 public:
  void Start() override {
    FitSafeArea();
    listener_ = Screen::OnResize().Add(Bind([this] { FitSafeArea(); }));
  }
  void Frame() override {
    if (BannerArea::heightDevideWidth != banner_) FitSafeArea();
  }
  // The listener holds a pointer to this component, so it must not outlive it.
  void Destroy() override { Screen::OnResize().Remove(listener_); }

  NEEDS(Get<Canvas>())

 private:
  void FitSafeArea() {
    banner_ = BannerArea::heightDevideWidth;
    SceneObject* element = Object()->Find("SafeArea");
    if (!element) return;
    const Rect safe = Screen::SafeArea(), canvas = Get<Canvas>()->PixelRect();
    // Both are measured from the lower edge of the screen, so they don't add up: an inset of 60
    // and a banner of 150 pixels give 150.
    const float foot = std::max(safe.y, BannerArea::Height());
    UiRect::Of(*element).SetAnchors({safe.x / canvas.width, foot / canvas.height},
                                    {safe.Right() / canvas.width, safe.Top() / canvas.height});
  }

  int listener_ = 0;
  float banner_ = 0;
};
REGISTER_FOR_PACKS(CanvasHelper);
