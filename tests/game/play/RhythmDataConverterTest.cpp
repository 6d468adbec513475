#include "game/play/music/RhythmDataConverter.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/audio/AudioData.h"

TEST(RhythmDataConverter, CountsOnsets) {
  // Four strokes that die away, half a second apart, after some silence.
  std::vector<float> samples(3 * kFrameRate);
  for (int stroke = 0; stroke < 4; ++stroke)
    for (int i = 0; i < kFrameRate / 2; ++i)
      samples[(stroke + 1) * kFrameRate / 2 + i] = std::sin(i * 0.1f) * std::exp(-i / 3000.f);
  EXPECT_EQ(CountOnsets(*AudioData::Make(samples, 1, kFrameRate)), 4);
  EXPECT_EQ(CountOnsets(*AudioData::Silence(2)), 0);
}
