// What a player waits for and what the whole game needs, each measured in a process of its own: in a window
// that nobody sees, with every picture drawn to its end.

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iostream>
#include <memory>
#include <string>
#include <vector>

#include "engine/app/Engine.h"
#include "engine/assets/Resources.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Stage.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/EnterGame.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/scene/SceneController.h"
#include "game/menus/hub/ModeSelectController.h"
#include "game/menus/title/GameIntroController.h"
#include "game/play/song/GameController.h"
#include "game/stage/maps/MapData.h"
#include "game/wardrobe/lists/CharacterSelect.h"

namespace {

using Clock = std::chrono::steady_clock;

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

// Processor time of the game's own thread, which other programs don't lengthen.
double OwnMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

// Written to by this process, so without its code, which others may share.
double Megabytes() {
  std::ifstream file("/proc/self/smaps_rollup");
  double kilobytes = 0;
  for (std::string word; file >> word;) {
    double amount = 0;
    if (word == "Anonymous:" && file >> amount) kilobytes += amount;
  }
  return kilobytes / 1024;
}

// From the end of the layout until the picture is shown: the engine's own work on a stage comes first.
struct Drawing {
  double start = 0, total = 0;
} drawing;
OnStage beforeDrawing(Stage::Layout, [] { drawing.start = OwnMilliseconds(); });
OnStage afterDrawing(Stage::Picture, [] { drawing.total += OwnMilliseconds() - drawing.start; });

// The game's clock runs on evenly, so that its own pauses cost no more than their frames.
void Frame() {
  Screen::SetTargetFrameRate(1000);  // no waiting for a display, whatever the settings say
  Engine::Frame();
  glFinish();
}

void Until(const std::function<bool()>& test, void (*frame)() = &Frame) {
  for (int i = 0; i < 20000 && !test(); ++i) frame();
  if (!test()) std::exit(1);
}

void Start() {
  setenv("SDL_VIDEODRIVER", "offscreen", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Engine::Start({.headless = false});
}

void GoHome() {
  Start();
  Scenes::Load("Home");
  Until([] { return Scenes::ActiveName() == "Home" && LevelController::ins; });
  Frame();
}

void EnterSong(const char* song) {
  EnterGame(*Scenes::FindFirst<SceneController>(),
            {.song = LevelController::ins->GetSong(song), .options = {.isBotPlay = true}});
}

double StartToTitle() {
  const Clock::time_point start = Clock::now();
  GoHome();
  return Milliseconds(Clock::now() - start);
}

// Until the song is on the screen: the mean of several, each begun from the title.
double TapToSong() {
  double sum = 0;
  const std::vector<const char*> songs = {"closingbell", "chimneyking", "staticstorm"};
  for (const char* song : songs) {
    GoHome();
    const Clock::time_point start = Clock::now();
    EnterSong(song);
    Until([] { return GameController::THIS && GameController::THIS->isLoadDone; });
    Frame();
    sum += Milliseconds(Clock::now() - start);
    Engine::Stop();
  }
  return sum / double(songs.size());
}

// From the count-in on: how long drawn frames take by that clock, the shortest first.
std::vector<double> FramesOf(const char* song, double (*now)(), int count = 1200) {
  GoHome();
  EnterSong(song);
  Until([] { return GameController::THIS && GameController::THIS->isGameStarted; });
  std::vector<double> frames;
  for (int i = 0; i < count; ++i) {
    const double start = now();
    Frame();
    frames.push_back(now() - start);
  }
  std::ranges::sort(frames);
  return frames;
}

// Which one in ten exceeds.
double FrameOfASong() {
  const auto now = [] { return Milliseconds(Clock::now().time_since_epoch()); };
  const std::vector<double> frames = FramesOf("chimneyking", now);
  return frames[frames.size() * 9 / 10];
}

// In a song with many effects. By its own time, or it would be the worst of whatever else the machine does.
double WorstFrame() { return FramesOf("nightsignal", &OwnMilliseconds).back(); }

// The same where the game was never played: the driver keeps nothing that it has compiled.
double WorstFrameOfAFirstPlay() {
  setenv("MESA_SHADER_CACHE_DISABLE", "true", 1);
  return FramesOf("nightsignal", &OwnMilliseconds, 3000).back();
}

// From one stage to another in mid-song, as a medley does it: the longest frame, drawing not counted.
double ChangeOfStage() {
  GoHome();
  EnterSong("closingbell");
  Until([] { return GameController::THIS && GameController::THIS->isPlaying(); });
  double longest = 0;
  const auto step = [&longest](const std::function<void()>& work = [] {}) {
    const double start = OwnMilliseconds() - drawing.total;
    work();
    Engine::Frame();
    longest = std::max(longest, OwnMilliseconds() - drawing.total - start);
  };
  const auto load = Resources::LoadInBackground("maps/nightsignal");
  while (!load->done) step();
  step([&load] {
    SceneObject* old = GameController::THIS->mapData->Object();
    Instantiate(dynamic_cast<SceneObject*>(load->result.Get()), old->Parent());
    old->SetActive(false);
  });
  for (int i = 0; i < 10; ++i) step();
  return longest;
}

// From its first note to the result, with nothing drawn.
double WholeSong() {
  const auto step = [] { Engine::Frame(); };
  Engine::Start({});
  Scenes::Load("Home");
  Until([] { return Scenes::ActiveName() == "Home" && LevelController::ins; }, step);
  EnterSong("closingbell");
  Until([] { return GameController::THIS && GameController::THIS->isPlaying(); }, step);
  const double start = OwnMilliseconds();
  Until([] { return Scenes::ActiveName() == "GameResult"; }, step);
  return OwnMilliseconds() - start;
}

void OpenWardrobe() { ModeSelectController::ins->OpenSubScreen("character"); }
void GoToHub() {
  GoHome();
  for (int i = 0; i < 3; ++i) Frame();  // until the title has begun to load what comes next
  Scenes::Load("ModeSelect5");
  Until([] { return bool(ModeSelectController::ins); });
  for (int i = 0; i < 60; ++i) Frame();
}

// From the tap until all that can be chosen is on the screen.
double TapToWardrobe() {
  GoToHub();
  const Clock::time_point start = Clock::now();
  OpenWardrobe();
  Frame();
  return Milliseconds(Clock::now() - start);
}

// What a frame takes longer while 500 characters run by, drawing not counted.
double ScrollingCharacters() {
  GoToHub();
  auto& characters = SelectedCharacterResource::Instance()->boyfriends->characterResources;
  while (characters.size() < 500) characters.push_back(characters[characters.size() % 24]);
  OpenWardrobe();
  for (int i = 0; i < 60; ++i) Frame();
  ScrollList& list = *Scenes::FindFirst<CharacterSelect>()->scroller;
  const auto meanFrame = [&list](float speed) {
    constexpr int kFrames = 1000;
    const double start = OwnMilliseconds() - drawing.total;
    for (int i = 0; i < kFrames; ++i) {
      list.SetScrolled({0, speed * float(i)});
      Frame();
    }
    return (OwnMilliseconds() - drawing.total - start) / kFrames;
  };
  const double resting = meanFrame(0);
  return meanFrame(40) - resting;
}

double IdleMemory() {
  GoHome();
  if (GameIntroController::ins) GameIntroController::ins->SkipGameIntro();
  for (int i = 0; i < 120; ++i) Frame();
  return Megabytes();
}

// Back at the title, where none of them is needed any more.
double MemoryAfterSongs() {
  GoHome();
  const char* songs[] = {"freshice", "nightsignal", "chimneyking", "lightup", "mudboots"};
  for (int i = 0; i < 30; ++i) {
    EnterSong(songs[size_t(i) % std::size(songs)]);
    Until([] { return GameController::THIS && GameController::THIS->isPlaying(); });
    for (int i = 0; i < 60; ++i) Frame();
    Scenes::Load("Home");
    for (int i = 0; i < 60; ++i) Frame();
  }
  return Megabytes();
}

double MemoryOfASongsTracks() {
  Engine::Start({});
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
} kFigures[] = {{"StartToTitle", "ms<=300", StartToTitle},
                {"TapToSong", "ms<=350", TapToSong},
                {"FrameOfASong", "ms<=12", FrameOfASong},
                {"WorstFrame", "ms<=16", WorstFrame},
                {"WorstFrameOfAFirstPlay", "ms<=16", WorstFrameOfAFirstPlay},
                {"ChangeOfStage", "ms<=12", ChangeOfStage},
                {"WholeSong", "ms<=200", WholeSong},
                {"TapToWardrobe", "ms<=100", TapToWardrobe},
                {"ScrollingCharacters", "ms<=0.1", ScrollingCharacters},
                {"IdleMemory", "MB<=60", IdleMemory},
                {"MemoryAfterSongs", "MB<=90", MemoryAfterSongs},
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
