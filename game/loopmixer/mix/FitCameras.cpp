#include "game/loopmixer/mix/FitCameras.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"

constexpr float kUpright = 0.5625f, kWide = 1.7777778f;  // width / height that maps are made for

// On the main camera: the window may take another shape at any time.
class FittedView : public Component {
 public:
  Ref<Camera> map;
  float least = 0, mainSize = 0, mapSize = 0;  // as the scene has them

  void Frame() override {
    if (Get<Camera>()->Aspect() != aspect_) Fit();
  }

  void Fit() {
    Camera& main = *Get<Camera>();
    aspect_ = main.Aspect();
    const bool isWide = LevelController::ins && LevelController::ins->IsPCMode();
    const float factor = (isWide ? kWide : kUpright) / aspect_;
    const float zoom = isWide ? GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT : 1;
    main.size = std::max(least, std::clamp(mainSize * factor, 3.5f, 10.f) * zoom);
    if (map && map != &main) map->size = mapSize * factor;
  }

 private:
  float aspect_ = 0;
};
REGISTER(FittedView);

void FitCameras(Camera& main, Camera* map, float least) {
  auto* view = main.Object()->Add<FittedView>();
  view->map = map;
  view->least = least;
  view->mainSize = main.size;
  view->mapSize = map ? map->size : 0;
  view->Fit();
}
