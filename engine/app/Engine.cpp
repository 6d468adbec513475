/*
 * Holds the engine's state and clocks and takes the world and the stages through each frame in a
 * fixed order: input, fixed steps, the objects' own frame, animation, late frame, layout and
 * picture, and at the end the removal of what is dying. Start resets the clocks, Run measures real
 * time and calls Frame until someone quits, and Stop empties the world. Quit just sets a flag, so
 * the frame under way is finished.
 */
#include "engine/app/Engine.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <random>

#include "engine/core/Memory.h"
#include "engine/core/Random.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"

namespace {

Engine::Options settings;
bool running = false;
bool quitting = false;
int exitCode = 0;
double fixedRest = 0;

// A frame longer than this slows the game down in place of leaping.
constexpr float kLongestStep = 1 / 3.f;
// A frame that took no measurable time still moves the clock.
constexpr float kShortestStep = 1e-5f;

void StepClocks(float seconds) {
  Time::realDelta = std::max(seconds, kShortestStep);
  // After half a second, at scale 1, delta is a third while realDelta stays 0.5, so the game clock
  // falls behind the real one.
  Time::delta = std::min(Time::realDelta, kLongestStep) * Time::scale;
  Time::smoothDelta += (Time::delta - Time::smoothDelta) * 0.2f;
  Time::real += Time::realDelta;
  Time::now += Time::delta;
  Time::sinceSceneLoad += Time::delta;
  ++Time::frame;
}

}  // namespace

std::string Engine::FindAssets(const std::string& program) {
  namespace fs = std::filesystem;
  std::error_code error;
  // Taken from the program's own file, so the working directory doesn't matter, unless the link
  // can't be read: the folder is then empty and the places are relative to it.
  const fs::path folder = fs::read_symlink("/proc/self/exe", error).parent_path();
  for (const std::string& place :
       {std::string("assets"), std::string("../assets"), "../share/" + program + "/assets"}) {
    const fs::path assets = (folder / place).lexically_normal();
    if (fs::is_directory(assets / "Scenes", error)) return assets.string();
  }
  return {};
}

void Engine::Start(const Options& options) {
  Memory::KeepLittle();
  settings = options;
  running = true;
  quitting = false;
  // Headless runs get the given seed, and with it the same random numbers each time.
  Random::Seed(options.headless ? options.seed : std::random_device()());
  fixedRest = 0;
  Time::delta = 0;
  Time::realDelta = Time::smoothDelta = 1 / 60.f;
  Time::now = Time::real = Time::sinceSceneLoad = 0;
  Time::scale = 1;
  Time::frame = 0;
}

bool Engine::IsRunning() { return running; }
bool Engine::IsHeadless() { return settings.headless; }
const Engine::Options& Engine::Settings() { return settings; }
void Engine::Quit(int code) {
  quitting = true;
  exitCode = code;
}
bool Engine::WantsToQuit() { return quitting; }

void Engine::Frame(float seconds) {
  World& world = World::Get();
  StepClocks(seconds);
  OnStage::Run(Stage::Devices);
  OnStage::Run(Stage::Input);
  OnStage::Run(Stage::Touch);

  // What is left over waits for the next frame: with a fixedDelta of 0.02, a delta of 0.05 makes
  // two steps and keeps 0.01. A short frame may make none.
  for (fixedRest += Time::delta; fixedRest >= Time::fixedDelta; fixedRest -= Time::fixedDelta) {
    world.FixedStep();
    OnStage::Run(Stage::Fixed);
  }

  world.StartNewcomers();
  world.Frame();
  OnStage::Run(Stage::Tweens);
  OnStage::Run(Stage::Routines);
  OnStage::Run(Stage::Animate);
  world.StartNewcomers();
  world.LateFrame();
  world.StartNewcomers();  // such as rows of a list: a start says in what language they are seen

  OnStage::Run(Stage::Layout);
  OnStage::Run(Stage::Save);
  OnStage::Run(Stage::Picture);
  OnStage::Run(Stage::FrameEnd);

  world.DestroyDying();
  world.StepSceneLoad();
  world.Bury();
}

int Engine::Run() {
  using Clock = std::chrono::steady_clock;
  auto last = Clock::now();
  while (!quitting) {
    const auto now = Clock::now();
    Frame(std::chrono::duration<float>(now - last).count());
    last = now;
  }
  return exitCode;
}

void Engine::Stop() {
  if (!running) return;
  running = false;  // from here on nothing new comes up
  // The world goes before the resets, so its objects can still take themselves out of lists that
  // these empty.
  World::Get().Clear();
  OnReset::Run();
}
