#pragma once
// Sound at another speed. What would become too high for any ear or device is taken out: it would come back
// as false tones.

#include "engine/audio/AudioData.h"

constexpr double kMostPitch = 4, kLeastPitch = 0.25;
constexpr int kFilterReach = int(8 * kMostPitch);  // frames that it takes before and after a place, at most

// Fills `out`, left and right in turns, from `position` on among the frames `in`; `pitch` is how many of them
// go by for each that comes out.
void Resample(const AudioFrame* in, double position, double pitch, float* out, int count);
