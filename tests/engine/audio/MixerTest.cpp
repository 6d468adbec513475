/*
 * Runs the mixer on a second thread that stands in for the device, while the test's thread keeps
 * changing two voices with opposite noise. If a change reached one voice a block earlier than the
 * other, they would stop cancelling and the peak would show it.
 */
#include "engine/audio/Mixer.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <thread>

namespace {

// The same start state gives the same noise, so two calls that differ in sign are exact opposites.
std::shared_ptr<AudioData> Noise(float seconds, float sign) {
  std::vector<float> samples(size_t(seconds * kFrameRate));
  uint32_t state = 1;
  for (float& sample : samples) {
    state = state * 1664525 + 1013904223;
    sample = sign * std::floor(float(state >> 16) / 4) / 32767;
  }
  return AudioData::Make(samples, 1, kFrameRate);
}

}  // namespace

// Whenever the device asks, each sound and the one that silences it have changed together.
TEST(MixerTest, ChangesOfOneCommitTakeEffectTogetherWhileTheDevicePlays) {
  const auto sound = Noise(3, 1), opposite = Noise(3, -1);
  Mixer mixer;
  std::atomic<bool> isOver = false;
  std::atomic<float> peak = 0;
  std::thread device([&] {
    std::vector<float> block(2 * 512);
    // Block sizes go 64, 128 and so on to 512, then 64 again, so changes meet blocks of many
    // lengths.
    for (int frames = 64; !isOver; frames = frames % 512 + 64) {
      mixer.Mix(block.data(), frames);
      for (int i = 0; i < 2 * frames; ++i) peak = std::max(peak.load(), std::abs(block[i]));
      std::this_thread::yield();
    }
  });
  std::shared_ptr<Voice> voices[2];
  // The device thread moves Given on, so the loop lasts until ten seconds of sound are mixed.
  for (int round = 0; mixer.Given() < 10 * kFrameRate; ++round) {
    for (int i : {0, 1}) {
      // A pair stopped in round 9 of ten is replaced in the next round; in the very first round
      // the old voice is null.
      if (round % 10 == 0) {
        auto next = std::make_shared<Voice>(i ? opposite : sound, round * 7);
        mixer.Start(next, voices[i]);
        voices[i] = std::move(next);
      }
      voices[i]->pitch = 1 + float(round % 3) / 2;
      voices[i]->loop = round % 4 > 1;
      if (round % 10 == 9) voices[i]->Stop();
    }
    // The device may mix between the changes above, so they must not be heard before this call.
    mixer.Commit(double(mixer.Given()), true);
    const double heard = double(mixer.Given());
    EXPECT_EQ(voices[0]->Position(heard), voices[1]->Position(heard));
  }
  isOver = true;
  device.join();
  EXPECT_LT(peak, 1e-6f);

  mixer.Start(std::make_shared<Voice>(sound, 0));
  mixer.Commit(0, true);
  float block[2 * 512];
  mixer.Mix(block, 512);
  EXPECT_GT(*std::max_element(block, block + 1024), 0.3f) << "there was something to be silenced";
}
