#include "engine/app/Engine.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Files.h"
#include "game/ads/TestAds.h"

int main() {
  Engine::Options options;
  options.headless = false;
  options.data = Files::UserFolder("tunefray");
  Engine::Start(options);
  TestAds::Install();
  Scenes::Load("Home");
  const int exitCode = Engine::Run();
  Engine::Stop();
  return exitCode;
}
