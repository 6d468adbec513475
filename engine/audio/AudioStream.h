#pragma once
// Decodes a long sound a second ahead of the mixer, which never waits for it.

#include <atomic>
#include <mutex>
#include <vector>

#include "engine/audio/AudioDecoder.h"

class AudioStream {
 public:
  // Frames are numbered on through loops: the second round begins with number data->Frames().
  AudioStream(std::shared_ptr<const AudioData> data, int64_t first, bool loop);

  // Goes on by itself, on a thread for all streams.
  static void KeepFilled(std::shared_ptr<AudioStream> stream);
  void Fill(int atMost = kRoom);
  void SetLoop(bool loop) { loop_ = loop; }

  // For the mixer: frames from this number on, which never goes back, or no further than a filter reaches.
  // What isn't decoded yet is silent.
  void Copy(int64_t first, int count, AudioFrame* to);

 private:
  static constexpr int kRoom = 1 << 16;

  std::shared_ptr<const AudioData> data_;
  std::mutex filling_;
  AudioDecoder decoder_;
  std::vector<AudioFrame> ring_;
  std::atomic<int64_t> needed_;   // earlier frames may be overwritten
  std::atomic<int64_t> decoded_;  // the first frame that isn't there yet
  std::atomic<bool> loop_;
};
