#include "engine/assets/PackClasses.h"
#include "engine/platform/Window.h"
#include "engine/scene/Needs.h"
#include "engine/ui/Canvas.h"
#include "game/foundation/widgets/BannerArea.h"

// Scales its canvas with the screen's width, but with the height where the screen is wider than the canvas
// was drawn for: on tablets, and when the phone is turned. Where the ad banner stands, nothing else fits.
class CanvasScaleMatchModifier : public Component, public HasNeeds {
 public:
  Vec2 ReferenceResolution{640, 1137.7778f};

  void Wake() override { Frame(); }
  void Frame() override {
    auto* canvas = Get<Canvas>();
    const float free = Screen::Height() - BannerArea::Height();
    canvas->match = free * ReferenceResolution.x / Screen::Width() < ReferenceResolution.y ? 1 : 0;
    canvas->referenceSize = {ReferenceResolution.x, ReferenceResolution.y * Screen::Height() / free};
  }

  FIELDS(ReferenceResolution)
  NEEDS(Get<Canvas>())
};

REGISTER_FOR_PACKS(CanvasScaleMatchModifier);
