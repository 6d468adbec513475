#include "engine/app/Engine.h"
#include "engine/scene/Scenes.h"

int main() {
  Engine::Options options;
  options.headless = false;
  Engine::Start(options);
  Scenes::Load("Home");
  Engine::Run();
  Engine::Stop();
}
