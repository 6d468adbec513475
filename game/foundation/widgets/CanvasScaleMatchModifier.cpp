#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"

// Scales its canvas with the screen's width, but with the height where the screen is wider than the canvas
// was drawn for: on tablets, and when the phone is turned.
class CanvasScaleMatchModifier : public Component {
 public:
  Vec2 ReferenceResolution{640, 1137.7778f};

  void Wake() override { Frame(); }
  void Frame() override {
    const float height = Screen::Height() * ReferenceResolution.x / Screen::Width();
    Get<Canvas>()->match = height < ReferenceResolution.y ? 1 : 0;
  }

  FIELDS(ReferenceResolution)
};

REGISTER(CanvasScaleMatchModifier);
