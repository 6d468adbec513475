#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/platform/Window.h"
#include "engine/scene/Needs.h"
#include "engine/ui/Canvas.h"
#include "game/foundation/widgets/BannerArea.h"

// Scales its canvas with the screen's width, but with the height where the screen is wider than the canvas
// was drawn for: on tablets, and when the phone is turned. Where the ad banner stands, nothing else fits.
class CanvasScaleMatchModifier : public Component, public HasNeeds {
 public:
  static constexpr int order = Canvas::order - 1;  // what stands on the canvas finds its size when it wakes

  Vec2 ReferenceResolution{640, 1137.7778f};
  Vec2 WideResolution;  // counts instead where all is larger then; 0: there is no room for less height

  void Wake() override { Frame(); }
  void Enable() override { Frame(); }  // the window may have grown while it was hidden
  void Frame() override {
    auto* canvas = Get<Canvas>();
    const float free = Screen::Height() - BannerArea::Height();
    const auto scale = [free](Vec2 drawn) { return std::min(Screen::Width() / drawn.x, free / drawn.y); };
    const bool isWide = WideResolution.x > 0 && scale(WideResolution) > scale(ReferenceResolution);
    const Vec2 drawn = isWide ? WideResolution : ReferenceResolution;
    canvas->match = free * drawn.x / Screen::Width() < drawn.y ? 1 : 0;
    canvas->referenceSize = {drawn.x, drawn.y * Screen::Height() / free};
  }

  FIELDS(ReferenceResolution, WideResolution)
  NEEDS(Get<Canvas>())
};

REGISTER_FOR_PACKS(CanvasScaleMatchModifier);
