#include "engine/audio/DeviceClock.h"

#include <gtest/gtest.h>

#include <cmath>

// A device that plays evenly, but asks for its blocks up to 4 ms late and two at a time.
TEST(DeviceClockTest, FindsTheEvenPaceOfAnUnevenDevice) {
  constexpr int kRate = 44100, kBlock = 512;
  constexpr double kDelay = 0.02;
  DeviceClock clock(kRate, kDelay);
  int64_t given = 0;
  double offset = 0, least = 1, most = -1, last = 0;
  for (int i = 0; i < 4000; ++i) {
    const double due = double(given) / kRate;
    const double late = 0.004 * std::abs(std::sin(i * 12.9898));
    clock.Ask(due + late, given, kBlock);
    clock.Ask(due + late, given + kBlock, kBlock);
    given += 2 * kBlock;
    const double now = due + late + 0.011 * std::abs(std::sin(i * 78.233));
    const double heard = clock.Heard(now);
    EXPECT_GE(heard, last);
    last = heard;
    if (i < 400) continue;  // it has learned by then
    offset = heard / kRate - (now - kDelay);
    least = std::min(least, offset);
    most = std::max(most, offset);
  }
  EXPECT_LT(most - least, 0.001) << "rises evenly, to a millisecond";

  const double end = clock.Heard(1e9);
  EXPECT_EQ(end, double(given)) << "a device that has stopped is not heard on";
}

// As when the sound moves to another output, or the computer had too much to do.
TEST(DeviceClockTest, GoesOnSoonWithADeviceThatHasStumbled) {
  constexpr int kRate = 44100, kBlock = 512;
  constexpr double kDelay = 0.02;
  for (const double stumble : {0.01, 0.03, 0.5}) {
    DeviceClock clock(kRate, kDelay);
    double late = 0, time = 0;
    for (int i = 0; i < 390; ++i) {
      if (i == 350) late = stumble;
      time = double(i) * kBlock / kRate + late;
      clock.Ask(time, int64_t(i) * kBlock, kBlock);
    }
    EXPECT_NEAR(clock.Heard(time) / kRate, time - stumble - kDelay, 0.001) << stumble;
  }

  // It asks for two blocks at a time, so they come early and late by turns.
  constexpr double kHalf = 0.5 * kBlock / kRate;
  DeviceClock clock(kRate, kDelay);
  double time = 0;
  for (int i = 0; i < 400; ++i) {
    time = 2 * i * double(kBlock) / kRate + (i < 350 ? 0 : 0.03);
    for (const int block : {2 * i, 2 * i + 1}) clock.Ask(time, int64_t(block) * kBlock, kBlock);
  }
  EXPECT_NEAR(clock.Heard(time) / kRate, time - 0.03 - kDelay + kHalf, 0.001);
}
