#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"

// Keeps the element "SafeArea" of its canvas clear of notches and rounded corners, however the screen is
// held.
class CanvasHelper : public Component {
 public:
  void Start() override {
    FitSafeArea();
    listener_ = Screen::OnResize().Add(Bind([this] { FitSafeArea(); }));
  }
  void Destroy() override { Screen::OnResize().Remove(listener_); }

 private:
  void FitSafeArea() {
    SceneObject* element = Object()->Find("SafeArea");
    if (!element) return;
    const Rect safe = Screen::SafeArea(), canvas = Get<Canvas>()->PixelRect();
    UiRect::Of(*element).SetAnchors({safe.x / canvas.width, safe.y / canvas.height},
                                    {safe.Right() / canvas.width, safe.Top() / canvas.height});
  }

  int listener_ = 0;
};
REGISTER(CanvasHelper);
