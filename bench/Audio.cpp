/*
 * Times one call of the mixer while eight looping voices play the same stereo sine, each made with
 * a different offset, at normal, slightly raised and fourfold pitch.
 */
#include <benchmark/benchmark.h>

#include <cmath>

#include "engine/audio/Mixer.h"

// Eight sources, 10 ms of sound; the argument is their pitch in percent.
static void MixEightSources(benchmark::State& state) {
  // Five seconds of stereo, two floats to a frame; the block below has the same layout.
  std::vector<float> samples(kFrameRate * 2 * 5);
  for (size_t i = 0; i < samples.size(); ++i) samples[i] = 0.1f * std::sin(float(i) * 0.05f);
  const auto sound = AudioData::Make(samples, 2, kFrameRate);
  Mixer mixer;
  for (int i = 0; i < 8; ++i) {
    auto voice = std::make_shared<Voice>(sound, i * 1000);
    voice->pitch = float(state.range(0)) / 100;
    voice->loop = true;
    mixer.Start(voice);
  }
  mixer.Commit(0, true);
  float block[2 * kFrameRate / 100];
  for (auto _ : state) {
    mixer.Mix(block, kFrameRate / 100);
    // Without this the compiler could drop work whose result nobody reads.
    benchmark::DoNotOptimize(block);
  }
  state.SetLabel(state.range(0) == 100 ? "50 us" : "200 us");  // other pitches need a filter
}
BENCHMARK(MixEightSources)->Arg(100)->Arg(137)->Arg(400)->Unit(benchmark::kMicrosecond);
