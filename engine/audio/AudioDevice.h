#pragma once
// The sound device of the computer. It asks the mixer for blocks, on a thread of its own.

#include <string>
#include <vector>

#include "engine/audio/DeviceClock.h"

class Mixer;

class AudioDevice {
 public:
  explicit AudioDevice(Mixer& mixer);
  ~AudioDevice();
  AudioDevice(const AudioDevice&) = delete;
  AudioDevice& operator=(const AudioDevice&) = delete;

  bool IsOpen() const { return id_ != 0; }
  bool IsLost() const;  // it was taken away, or the sound server ended
  // The frame of the mixer that the player hears now.
  double Heard();

  static std::vector<std::string> Names();

 private:
  static void Ask(void* self, unsigned char* out, int bytes);

  Mixer& mixer_;
  DeviceClock clock_;
  unsigned id_ = 0;
};
