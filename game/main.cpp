#include "engine/app/Engine.h"
#include "engine/scene/Scenes.h"
#include "game/ads/TestAds.h"

int main() {
  Engine::Options options;
  options.headless = false;
  Engine::Start(options);
  TestAds::Install();
  Scenes::Load("Home");
  Engine::Run();
  Engine::Stop();
}
