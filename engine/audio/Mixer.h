#pragma once
// Adds up all that sounds, block by block, as the sound device asks for it. Time is counted in frames of the
// device. Neither side ever waits for the other: the device would be heard to stumble.

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <vector>

#include "engine/audio/Voice.h"

// Turns everything down while the sum is too loud for the device, and slowly up again.
class Limiter {
 public:
  void Apply(float* samples, int frames);

 private:
  float gain_ = 1;
};

class Mixer {
 public:
  static constexpr int kBlock = 64;  // frames that are mixed at a time

  // ---- For the game's thread ----
  // From the next Commit on, in the place of another one.
  void Start(std::shared_ptr<Voice> voice, std::shared_ptr<Voice> insteadOf = nullptr);
  // All that was started or changed since the last call takes effect on one and the same frame. `heard`: what
  // the player hears by now.
  void Commit(double heard, bool hasDevice);
  // Only without a device.
  void Clear();
  // In the place of a device: makes the next frames, or only lets them pass when nobody listens.
  void Run(int64_t frames, std::vector<float>* out);

  // Frames given out so far.
  int64_t Given() const { return state_.load().given; }

  // ---- For the thread of the device ----
  void Mix(float* stereo, int frames);

 private:
  // What both threads share, changed in one piece: so the game knows from which frame on its plan holds.
  struct State {
    int64_t given : 61;    // frames
    uint64_t hasPlan : 1;  // one that the device hasn't taken yet
    uint64_t plan : 2;     // it, or else one that is out of use
  };

  void Publish(double heard);
  // The device takes up the newest plan, and has given out so many frames more. Returns the first of them.
  int64_t Advance(int64_t frames);

  std::vector<std::shared_ptr<Voice>> voices_;
  std::array<std::vector<Sounding>, 3> plans_;  // all that sounds: one for each side, and one on its way
  std::atomic<State> state_ = State{0, 0, 0};
  unsigned written_ = 1;  // the plan that is the game's
  unsigned played_ = 2;   // the device's
  Limiter limiter_;
};
