// Takes the pictures of all health bars for the list where players choose one. Run it after changing a bar:
//
//   build/healthbars

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/catalogue/skins/SkinCollection.h"
#include "game/tools/CustomObjectCollectionManagerTool.h"

int main() {
  Engine::Options options;
  options.width = 900;
  options.height = 340;
  Engine::Start(options);
  SceneObject::Make("Camera")->Add<Camera>()->background = {0, 0, 0, 0};
  auto* canvas = SceneObject::Make("Canvas")->Add<Canvas>();
  canvas->referenceSize = {900, 340};
  auto* tool = SceneObject::Make("Bars", canvas->Object())->Add<CustomObjectCollectionManagerTool>();
  tool->listHealthBars = Resources::Load<CustomObjectCollection>(SkinKind::HealthBar.catalogue);
  const RoutineHandle<> making = tool->MakeListHealthBarAvatar();
  while (making.IsRunning()) Engine::Frame();
  Engine::Stop();
}
