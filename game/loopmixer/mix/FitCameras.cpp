#include "game/loopmixer/mix/FitCameras.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"

constexpr float kUpright = 0.5625f, kWide = 1.7777778f;  // width / height that maps are made for

// On what is played: the window may take another shape at any time, and whoever comes after it sees as before.
class FittedView : public Component {
 public:
  Ref<Camera> main, map;
  float least = 0, mainSize = 0, mapSize = 0;  // as the scene has them

  void Frame() override {
    if (main && main->Aspect() != aspect_) Fit();
  }

  void Fit() {
    aspect_ = main->Aspect();
    const bool isWide = LevelController::ins && LevelController::ins->IsPCMode();
    const float factor = (isWide ? kWide : kUpright) / aspect_;
    const float zoom = isWide ? GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT : 1;
    main->size = std::max(least, std::clamp(mainSize * factor, 3.5f, 10.f) * zoom);
    if (map && map != main) map->size = mapSize * factor;
  }

  void Enable() override {
    if (main) Fit();
  }
  void Disable() override {
    if (map) map->size = mapSize;
    if (main) main->size = mainSize;
  }

 private:
  float aspect_ = 0;
};
REGISTER(FittedView);

void FitCameras(SceneObject& game, Camera& main, Camera* map, float least) {
  auto* view = game.Add<FittedView>();
  view->main = &main;
  view->map = map;
  view->least = least;
  view->mainSize = main.size;
  view->mapSize = map ? map->size : 0;
  view->Fit();
}
