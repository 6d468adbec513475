// What a player waits for and what the whole game needs, each measured in a process of its own.

#include <benchmark/benchmark.h>

#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <memory>
#include <string>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Scenes.h"
#include "game/foundation/scene/SceneController.h"
#include "game/menus/LevelController.h"
#include "game/play/GameController.h"

namespace {

double Milliseconds() { return 1000. * double(std::clock()) / CLOCKS_PER_SEC; }  // of the processor

// Written to by this process, so without its code, which others may share.
double Megabytes() {
  std::ifstream file("/proc/self/smaps_rollup");
  double kilobytes = 0;
  for (std::string word; file >> word;) {
    double amount = 0;
    if (word == "Private_Dirty:" && file >> amount) kilobytes += amount;
  }
  return kilobytes / 1024;
}

void Until(const std::function<bool()>& test) {
  for (int i = 0; i < 20000 && !test(); ++i) Engine::Frame();
  if (!test()) std::exit(1);
}

void GoHome() {
  Engine::Start({});
  Scenes::Load("Home");
  Until([] { return Scenes::ActiveName() == "Home" && LevelController::ins; });
  Engine::Frame();
}

void EnterSong() {
  LevelController::ins->isBotPlay = true;
  auto* scene = Scenes::FindFirst<SceneController>();
  scene->StartRoutine(scene->EnterGameCor(LevelController::ins->GetSong("closingbell"), GameMode::FreePlay,
                                          DifficultyMode::normal));
}

double StartToFirstFrame() {
  Engine::Start({});
  Scenes::Load("Home");
  Engine::Frame();
  return Milliseconds();
}

double StartToHome() {
  GoHome();
  return Milliseconds();
}

double TapToSong() {
  GoHome();
  const double before = Milliseconds();
  EnterSong();
  Until([] { return GameController::THIS && GameController::THIS->isLoadDone; });
  return Milliseconds() - before;
}

double WholeSong() {
  GoHome();
  EnterSong();
  Until([] { return GameController::THIS && GameController::THIS->isPlaying(); });
  const double before = Milliseconds();
  Until([] { return Scenes::ActiveName() == "GameResult"; });
  return Milliseconds() - before;
}

double IdleMemory() {
  GoHome();
  for (int i = 0; i < 120; ++i) Engine::Frame();
  return Megabytes();
}

double MemoryOfASongsTracks() {
  GoHome();
  const double before = Megabytes();
  for (const char* track : {"Songs/closingbell_Inst", "Songs/closingbell_Voices"}) {
    auto* source = SceneObject::Make("Track")->Add<AudioSource>();
    source->clip = Resources::Load<AudioClip>(track);
    source->Play();
  }
  for (int i = 0; i < 600; ++i) Engine::Frame();
  return Megabytes() - before;
}

const struct Figure {
  const char* name;
  const char* unitAndLimit;
  double (*measure)();
} kFigures[] = {{"StartToFirstFrame", "ms<=300", StartToFirstFrame},
                {"StartToHome", "ms<=600", StartToHome},
                {"TapToSong", "ms<=500", TapToSong},
                {"WholeSong", "ms<=1500", WholeSong},
                {"IdleMemory", "MB<=60", IdleMemory},
                {"SongMemory", "MB<=20", MemoryOfASongsTracks}};

void MeasureApart(benchmark::State& state, const Figure& figure) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  double value = 0;
  for (auto _ : state) {
    const std::unique_ptr<FILE, int (*)(FILE*)> output(
        popen(("'" + program + "' --measure " + figure.name).c_str(), "r"), pclose);
    if (!output || fscanf(output.get(), "%lf", &value) != 1) state.SkipWithError("it came to no end");
  }
  state.counters[figure.unitAndLimit] = value;
}

}  // namespace

int main(int count, char** arguments) {
  for (const Figure& figure : kFigures) {
    if (count == 3 && std::string_view(arguments[1]) == "--measure" &&
        arguments[2] == std::string(figure.name)) {
      std::cout << figure.measure() << std::endl;
      std::_Exit(0);
    }
    benchmark::RegisterBenchmark(figure.name, MeasureApart, figure)->Iterations(1);
  }
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
