#pragma once
// Adds up all that sounds, block by block, as the sound device asks for it. Time is counted in frames of the
// device. Where a sound is at a frame is plain arithmetic, on the game's side as in the mixer: the game knows
// it without asking, and sounds that start together stay together.

#include <atomic>
#include <cstdint>
#include <limits>
#include <memory>
#include <mutex>
#include <vector>

#include "engine/audio/AudioData.h"

class AudioStream;

// Where a sound is, from one frame of the device on.
struct Playhead {
  int64_t since = 0;    // frame of the device
  double position = 0;  // in frames of the sound; rises on through loops
  double pitch = 1;
  double end = 0;  // position at which the sound ends; infinite in a loop

  double At(double frame) const { return position + (frame > since ? (frame - since) * pitch : 0); }
};

// One sounding of a clip, from a place in it to its end. After a pause or a jump it is another one.
class Voice {
 public:
  Voice(std::shared_ptr<AudioData> sound, double position);
  ~Voice();

  // To be set at any time. Pitch and loop count from the mixer's next Commit.
  std::atomic<float> volume = 1;
  float pitch = 1;
  bool loop = false;
  // Frames of the device from the next Commit on, after which it stops.
  double lasts = std::numeric_limits<double>::infinity();

  void Stop() { stopped_ = true; }

  // At a frame of the device: within the sound, and its length once it has ended.
  double Position(double frame) const;
  bool HasEnded(double frame) const;
  // How much of `lasts` is left.
  double Left(double frame) const { return until_ - frame; }

 private:
  friend class Mixer;

  const Playhead& HeadAt(double frame) const;
  void Follow(int64_t frame, double heard);
  void Prepare(int64_t frame);
  void AddTo(float* out, int count, int64_t frame);
  void Resample(float* out, int count, const Playhead& head, double position);
  const AudioFrame* Fetch(int64_t first, int count, const Playhead& head, AudioFrame* scratch);

  std::shared_ptr<AudioData> sound_;
  double start_;
  std::vector<Playhead> heads_;  // the last one holds; those before are still on their way to the ear
  double until_ = std::numeric_limits<double>::infinity();
  std::shared_ptr<const std::vector<AudioFrame>> samples_;  // of a short sound
  std::shared_ptr<AudioStream> stream_;                     // of a long one
  std::atomic<bool> stopped_ = false;
  std::atomic<bool> done_ = false;  // the mixer has no more use for it
  float gain_ = 0;                  // goes smoothly to the volume
};

// Turns everything down while the sum is too loud for the device, and slowly up again.
class Limiter {
 public:
  void Apply(float* samples, int frames);

 private:
  float gain_ = 1;
};

class Mixer {
 public:
  // ---- For the game's thread ----
  // From the next Commit on, in the place of another one.
  void Start(std::shared_ptr<Voice> voice, std::shared_ptr<Voice> insteadOf = nullptr);
  // All that was started or changed since the last call takes effect on one and the same frame. `heard`: what
  // the player hears by now.
  void Commit(double heard, bool hasDevice);
  void Clear();
  // In the place of a device: makes the next frames, or only lets them pass when nobody listens.
  void Run(int64_t frames, std::vector<float>* out);

  // Frames given out so far.
  int64_t Given() const { return given_; }

  // ---- For the thread of the device ----
  void Mix(float* stereo, int frames);

 private:
  struct Newcomer {
    std::shared_ptr<Voice> voice, insteadOf;
  };

  std::mutex mutex_;  // held for microseconds, by either side
  std::vector<std::shared_ptr<Voice>> voices_;
  std::vector<Newcomer> newcomers_;
  std::atomic<int64_t> given_ = 0;
  Limiter limiter_;
};
