#pragma once
// One sounding of a clip, from a place in it to its end. After a pause or a jump it is another one. Where it
// is at a frame of the device is plain arithmetic, on the game's side as in the mixer: the game knows it
// without asking, and sounds that start together stay together.

#include <atomic>
#include <cstdint>
#include <limits>
#include <memory>
#include <vector>

#include "engine/audio/AudioData.h"

class AudioStream;
class Voice;

// Where a sound is, from one frame of the device on.
struct Playhead {
  int64_t since = 0;    // frame of the device
  double position = 0;  // in frames of the sound; rises on through loops
  double pitch = 1;
  double end = 0;  // position at which the sound ends; infinite in a loop

  double At(double frame) const { return position + (frame > since ? (frame - since) * pitch : 0); }
};

// All that the mixer needs of a voice. It stays as it is while the device plays it.
struct Sounding {
  std::shared_ptr<Voice> voice;
  Playhead head;
  double until = 0;                                        // frame of the device at which it stops …
  bool stops = false;                                      // … or at once
  std::shared_ptr<const std::vector<AudioFrame>> samples;  // of a short sound
  std::shared_ptr<AudioStream> stream;                     // of a long one

  // On the thread of the device.
  void AddTo(float* out, int count, int64_t frame) const;

 private:
  void Read(float* out, int count, double position) const;
  const AudioFrame* Fetch(int64_t first, int count, AudioFrame* scratch) const;
};

class Voice : public std::enable_shared_from_this<Voice> {
 public:
  Voice(std::shared_ptr<AudioData> sound, double position);
  ~Voice();

  // To be set at any time; all but the volume counts from the mixer's next Commit.
  std::atomic<float> volume = 1;
  float pitch = 1;
  bool loop = false;
  // Frames of the device, after which it stops.
  double lasts = std::numeric_limits<double>::infinity();
  void Stop() { stopped_ = true; }

  // At a frame of the device: within the sound, and its length once it has ended.
  double Position(double frame) const;
  bool HasEnded(double frame) const;
  // How much of `lasts` is left.
  double Left(double frame) const { return until_ - frame; }

 private:
  friend class Mixer;
  friend struct Sounding;

  const Playhead& HeadAt(double frame) const;
  // Has the samples ready that come next.
  void Prepare(int64_t frame, bool keepsFilled);
  // As it is to sound from this frame on.
  Sounding From(int64_t frame);
  void Follow(const Sounding& sounding, double heard);

  std::shared_ptr<AudioData> sound_;
  double start_;
  std::vector<Playhead> heads_;  // the last one holds; those before are still on their way to the ear
  double until_ = std::numeric_limits<double>::infinity();
  bool stopped_ = false;
  std::shared_ptr<const std::vector<AudioFrame>> samples_;
  std::shared_ptr<AudioStream> stream_;

  // ---- For the thread of the device, once it has the voice ----
  float gain_ = 0;                  // goes smoothly to the volume
  std::atomic<bool> done_ = false;  // the mixer has no more use for it
};
