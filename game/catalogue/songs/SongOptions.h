#pragma once

#include "engine/core/Ref.h"

class AudioClip;

// How one song is played, as chosen for this once: the next one begins with none of it.
struct SongOptions {
  bool isSwapCharacter = false;  // the player sings the rival's part
  bool isBotPlay = false;
  int startTimeCustom = 0;  // seconds; 0: none
  int endTimeCustom = 0;
  Ref<AudioClip> customAudioClip;  // the player's own music
  bool isCustomSong = false;       // any of them changed

  bool IsWholeSong() const { return startTimeCustom <= 0 && endTimeCustom <= 0; }
};
