// Saves a picture of a scene or a template as the player would see it, without a display:
//
//   build/snapshot menu.png Scenes/Home
//   build/snapshot quay.png Stages/Quay 1080 2400 1.5     (width, height, seconds after the start)

#include <cstdlib>
#include <iostream>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Capture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"

namespace {

constexpr float kViewWidth = 6.4f;  // of the stage, in units

// Interface elements need a canvas around them, all else a camera.
bool ShowTemplate(const std::string& path) {
  const auto* shown = Resources::Load<SceneObject>(path);
  if (!shown) return false;
  const bool isElement = shown->Rect() && !shown->Get<Canvas>();
  SceneObject* parent = isElement ? SceneObject::Make("Canvas")->Add<Canvas>()->Object() : nullptr;
  if (!shown->GetInChildren<Camera>()) {
    auto* camera = SceneObject::Make("Camera")->Add<Camera>();
    camera->size = kViewWidth / 2 / camera->Aspect();
    camera->background = {0.05f, 0.08f, 0.16f, 1};
  }
  Instantiate(shown, parent);
  return true;
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) {
    std::cerr << "snapshot FILE.png SCENE-OR-TEMPLATE [WIDTH HEIGHT [SECONDS]]\n";
    return 2;
  }
  const std::string path = arguments[2];
  Engine::Options options;
  if (count > 4) {
    options.width = std::atoi(arguments[3]);
    options.height = std::atoi(arguments[4]);
  }
  const float seconds = count > 5 ? float(std::atof(arguments[5])) : 0.5f;

  Engine::Start(options);
  // What the game's first scene makes, all others ask for.
  Scenes::Load("Home");
  Engine::Frame();
  for (SceneObject* top : Scenes::TopObjects())
    if (!Scenes::IsKeptForever(top)) top->SetActive(false);

  const bool isScene = path.starts_with("Scenes/");
  bool ok = isScene ? Scenes::Load(path.substr(7)) : ShowTemplate(path);
  if (!ok) std::cerr << path << ": no such scene or template\n";
  for (float time = 0; ok && time < seconds; time += 1 / 60.f) Engine::Frame();
  ok = ok && CaptureScreenTo(arguments[1]);
  Engine::Stop();
  return ok ? 0 : 1;
}
