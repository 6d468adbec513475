#pragma once
// Starts the engine, runs its frames, ends it. Without a display it is the same engine on a clock of its own.

#include <cstdint>
#include <string>

namespace Engine {

struct Options {
  bool headless = true;  // no window, no sound device, own clock
  std::string assets = "assets";
  std::string icon;               // of the window: an SVG file among these
  std::string data;               // private data folder; empty: a fresh one that goes with the process
  int width = 540, height = 960;  // of the window, in pixels
  uint64_t seed = 1;              // of the shared random source, when headless
};

// The folder with what ships with a program of this name, wherever it is started from: beside the program or
// above it, as where it is built, or where it was installed. Empty if there is none.
std::string FindAssets(const std::string& program);
void Start(const Options& options);
bool IsRunning();
bool IsHeadless();
const Options& Settings();
// One frame. Headless, the clock moves on by `seconds`; with a window it is taken from the real clock.
void Frame(float seconds = 1 / 60.f);
// Frames until the window is closed or the game asks to quit. Returns the exit code.
int Run();
void Quit(int exitCode = 0);
bool WantsToQuit();
// Ends the game: everything is disabled and destroyed, what is stored is written.
void Stop();

}  // namespace Engine
