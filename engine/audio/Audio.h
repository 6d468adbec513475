#pragma once
// The sound of the game as a whole. Without a window it makes no sound, but everything takes its time.

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Fields.h"

class Mixer;

// As far as the sound server tells.
enum class AudioOutputKind : int { Unknown = 0, BluetoothCalls = 7, BluetoothMusic = 8 };

struct AudioOutput {
  std::string name;
  AudioOutputKind kind = AudioOutputKind::Unknown;
};

namespace Audio {

extern float volume;  // of everything; 1 is full

// Where the sound goes: of all that are connected, the one that is in use.
AudioOutput Output();
// Another device came or went, or the sound goes to another one. What plays goes on there.
Event<>& OnOutputChanged();
// Seconds until what starts now is heard.
float Delay();

// Headless: all that would be heard while it lives.
class Recording {
 public:
  Recording();
  ~Recording();
  Recording(const Recording&) = delete;
  Recording& operator=(const Recording&) = delete;

  std::vector<float> samples;  // 44,100 frames a second, left and right in turns
};

// ---- For what plays ----
Mixer& TheMixer();
// The mixer's frame that the player hears; the same all through a frame of the game.
double Heard();

}  // namespace Audio
