/*
 * Opens the default output through SDL, whose thread then pulls blocks from the mixer. Ask() notes
 * time and mixer frame in the clock before it mixes, and Heard() answers from that clock. Without
 * a device `id_` stays 0 and no blocks are asked for.
 */
#include "engine/audio/AudioDevice.h"

#include <SDL.h>

#include <chrono>

#include "engine/audio/Mixer.h"
#include "engine/core/Log.h"

namespace {

// Frames; about 11.6 ms, so the delay below is about 23 ms.
constexpr int kBlock = 512;
// Devices hold one block that they play and one that waits.
constexpr double kDelay = 2. * kBlock / kFrameRate;

double Now() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

}  // namespace

AudioDevice::AudioDevice(Mixer& mixer) : mixer_(mixer), clock_(kFrameRate, kDelay) {
  SDL_AudioSpec wanted{};
  wanted.freq = kFrameRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  wanted.samples = kBlock;
  wanted.callback = &AudioDevice::Ask;
  wanted.userdata = this;
  SDL_AudioSpec got;
  // With no changes allowed, SDL converts for the device, and Ask() can count on stereo floats at
  // kFrameRate.
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) id_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, &got, 0);
  if (id_) {
    // SDL opens devices paused; blocks are asked for from here on.
    SDL_PauseAudioDevice(id_, 0);
  } else {
    Log::Warning(std::string("no sound device: ") + SDL_GetError());
  }
}

// Closing waits for a running callback, which still uses the clock and the mixer.
AudioDevice::~AudioDevice() {
  if (id_) SDL_CloseAudioDevice(id_);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool AudioDevice::IsLost() const { return id_ && SDL_GetAudioDeviceStatus(id_) == SDL_AUDIO_STOPPED; }

double AudioDevice::Heard() { return clock_.Heard(Now()); }

std::vector<std::string> AudioDevice::Names() {
  std::vector<std::string> names;
  for (int i = 0; i < SDL_GetNumAudioDevices(0); ++i)
    if (const char* name = SDL_GetAudioDeviceName(i, 0)) names.push_back(name);
  return names;
}

void AudioDevice::Ask(void* self, unsigned char* out, int bytes) {
  auto& device = *static_cast<AudioDevice*>(self);
  const int frames = bytes / int(2 * sizeof(float));
  device.clock_.Ask(Now(), device.mixer_.Given(), frames);
  device.mixer_.Mix(reinterpret_cast<float*>(out), frames);
}
