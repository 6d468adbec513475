#pragma once
// Puts a song together: the band on one track, the singers on another.

#include "tools/songs/Score.h"
#include "tools/songs/Sound.h"

struct Mix {
  Sound band, voices;
};

Mix MixSong(const Score& score);
// A taster of both, from the section that the score names.
Sound Preview(const Score& score, const Mix& mix);
void MasterPreview(Sound& sound);  // as loud as the others in the list, also from a quiet passage
// Brings the sum of two tracks to this loudness, with its peaks below -1 dB.
void Master(Sound& a, Sound& b, double lufs);
