// Makes an object as large as the screen is wide: a point on it comes to lie on the left edge.
#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/graphics/Camera.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "game/catalogue/songs/LevelController.h"

class FitLeftPointToScreen : public Component {
 public:
  Ref<SceneObject> leftPoint;
  float padding = 0;  // how far beyond the point the edge is

  void Start() override {
    const Camera* camera = Camera::Main();
    if (!camera || !leftPoint) return;
    float width = float(Screen::Width()), height = float(Screen::Height());
    if (LevelController::ins && LevelController::ins->IsPCMode()) std::swap(width, height);
    const float reach = std::abs(leftPoint->Position().x) + padding;
    if (reach > 0) Object()->SetLocalScale(Object()->LocalScale() * (camera->size * width / height / reach));
  }

  FIELDS(leftPoint, padding)
};

REGISTER_FOR_PACKS(FitLeftPointToScreen);
