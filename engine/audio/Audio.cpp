#include "engine/audio/Audio.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/app/Engine.h"
#include "engine/audio/AudioDevice.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Playback.h"
#include "engine/audio/SoundServer.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"

namespace Audio {

float volume = 1;

namespace {

std::unique_ptr<AudioDevice> device;
double heard = 0;
Event<> outputChanged;
Recording* recording = nullptr;
std::vector<std::string> names;  // of the outputs, when last looked at
std::unique_ptr<SoundServer> server;
double nextTry = 0;  // to open a device that was lost; 0: none was

void OpenDevice() {
  device.reset();  // first: some systems lend it only once
  device = std::make_unique<AudioDevice>(TheMixer());
  names = AudioDevice::Names();
  server = std::make_unique<SoundServer>();
}

void CheckOutputs() {
  if (!device || AudioDevice::Names() == names) return;
  OpenDevice();
  outputChanged.Invoke();
}

// A sound server that ends takes its device along, and no event tells when it is back.
void FindLostDevice() {
  constexpr double kPause = 2;  // s
  if (device->IsLost() && nextTry == 0) nextTry = Time::real;
  if (nextTry == 0 || Time::real < nextTry) return;
  OpenDevice();
  nextTry = device->IsOpen() ? 0 : Time::real + kPause;
  if (device->IsOpen()) outputChanged.Invoke();
}

// Without a device, sound takes its time from the clock of the game.
void StepWithoutDevice() {
  const auto frameAt = [](double seconds) { return std::llround(seconds * kFrameRate); };
  const int64_t frames = frameAt(Time::real) - frameAt(Time::real - Time::realDelta);
  TheMixer().Run(frames, recording ? &recording->samples : nullptr);
  heard = double(TheMixer().Given());
}

// All that was started or changed since the last time takes effect together.
void Commit() {
  Playback::Active().ForEach([](Playback& playback) { playback.Update(); });
  TheMixer().Commit(heard, device && device->IsOpen());
}

OnStage stepClock(Stage::Devices, [] {
  Commit();  // what came between the frames
  if (!Engine::IsHeadless() && !device) {
    OpenDevice();
    Window::OnSoundDevices().Add(&CheckOutputs);
  }
  if (device) FindLostDevice();
  if (server && server->Step()) outputChanged.Invoke();
  if (device && device->IsOpen()) {
    heard = std::max(heard, device->Heard());
  } else {
    StepWithoutDevice();
  }
});

OnStage commit(Stage::Layout, &Commit);

OnReset reset([] {
  device.reset();
  server.reset();
  TheMixer().Clear();
  heard = nextTry = 0;
  volume = 1;
  outputChanged.RemoveAll();
});

}  // namespace

AudioOutput Output() { return server ? server->Output() : AudioOutput(); }

Event<>& OnOutputChanged() { return outputChanged; }

float Delay() { return float((double(TheMixer().Given()) - heard) / kFrameRate); }

Recording::Recording() { recording = this; }
Recording::~Recording() { recording = nullptr; }

Mixer& TheMixer() {
  static auto* mixer = new Mixer;  // the device may still ask while the process ends
  return *mixer;
}

double Heard() { return heard; }

}  // namespace Audio
