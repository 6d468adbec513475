/*
 * Starts the engine, opens the Home scene and runs until the game ends, passing on the engine's
 * exit code. Missing assets or a second running copy end it early with code 1.
 */
#include "engine/app/Engine.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Files.h"
#include "game/ads/TestAds.h"

static int Refuse(const std::string& reason) {
  Desktop::ShowProblem(reason);
  return 1;
}

int main() {
  const std::string program = "tunefray";
  Engine::Options options;
  options.headless = false;
  options.assets = Engine::FindAssets(program);
  options.icon = "Ui/AppIcon.svg";
  options.data = Files::UserFolder(program);
  if (options.assets.empty())
    return Refuse("The game can't find its pictures and songs. Please install it again.");
  Engine::Start(options);
  if (!Files::Claim()) return Refuse("The game is running already.");
  // Only a warning: the game can be played without saving.
  if (!Files::IsWritable(options.data))
    Desktop::ShowProblem("The game can't store anything in " + options.data +
                         ".\nYou can play, but whatever you win is lost when the game ends.");
  // Comes after Claim, so a second copy leaves before it reaches this log.
  Log::KeepIn(options.data + "/log.txt");
  TestAds::Install();
  Scenes::Load("Home");
  const int exitCode = Engine::Run();
  Engine::Stop();
  return exitCode;
}
