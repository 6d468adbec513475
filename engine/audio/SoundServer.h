#pragma once
// The sound server of the desktop (PulseAudio, or PipeWire in its place), which knows what each output is.

#include <vector>

#include "engine/audio/Audio.h"

namespace SoundServer {

// None without a server. One that doesn't answer is given up soon.
std::vector<AudioOutput> Outputs();

}  // namespace SoundServer
