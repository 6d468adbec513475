#include "game/loopmixer/mix/FitCameras.h"

#include <algorithm>

#include "engine/graphics/Camera.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"

constexpr float kUpright = 0.5625f, kWide = 1.7777778f;  // width / height that maps are made for

void FitCameras(Camera& main, Camera* map) {
  const bool isWide = LevelController::ins && LevelController::ins->IsPCMode();
  const float factor = (isWide ? kWide : kUpright) / main.Aspect();
  main.size =
      std::clamp(main.size * factor, 3.5f, 10.f) * (isWide ? GameConfig::LANDSCAPE_CAMERA_ZOOM_OUT : 1);
  if (map && map != &main) map->size *= factor;
}
