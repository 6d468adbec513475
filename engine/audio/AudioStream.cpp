/*
 * Decodes sound ahead into a ring, so that Copy() need not wait for a decoder. Frames are counted
 * on through all loops: modulo the clip's length they give the place in the clip, modulo kRoom the
 * place in the ring. Copy() moves `needed_` up, and Fill() stays within kRoom frames of it, so
 * what may still be asked for is not overwritten.
 */
#include "engine/audio/AudioStream.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <thread>

#include "engine/audio/Resampler.h"

namespace {

// One thread for all streams. It ends with the process, so nothing here is ever destroyed.
class Filler {
 public:
  static Filler& Get() {
    static auto* filler = new Filler;
    return *filler;
  }

  void Add(std::shared_ptr<AudioStream> stream) {
    std::lock_guard lock(mutex_);
    streams_.push_back(stream);
    added_ = true;
    wake_.notify_one();
  }

 private:
  Filler() {
    std::thread([this] { Run(); }).detach();
  }

  void Run() {
    using namespace std::chrono_literals;
    std::unique_lock lock(mutex_);
    while (true) {
      if (streams_.empty()) {
        wake_.wait(lock, [this] { return added_; });
      } else {
        wake_.wait_for(lock, 50ms, [this] { return added_; });
      }
      added_ = false;
      // Filling works on a copy without the lock, so Add() does not wait for decoding. The weak
      // pointers let a stream end while it is listed.
      const auto streams = streams_;
      lock.unlock();
      for (const auto& weak : streams)
        if (auto stream = weak.lock()) stream->Fill();
      lock.lock();
      std::erase_if(streams_, [](const auto& stream) { return stream.expired(); });
    }
  }

  std::mutex mutex_;
  std::condition_variable wake_;
  std::vector<std::weak_ptr<AudioStream>> streams_;
  bool added_ = false;
};

}  // namespace

AudioStream::AudioStream(std::shared_ptr<const AudioData> data, int64_t first, bool loop)
    : data_(std::move(data)), decoder_(*data_), ring_(kRoom), loop_(loop) {
  // The resampling filter also reads frames before the first one.
  needed_ = decoded_ = std::max<int64_t>(first - kFilterReach, 0);
  decoder_.Seek(decoded_ % data_->Frames());
}

void AudioStream::KeepFilled(std::shared_ptr<AudioStream> stream) { Filler::Get().Add(std::move(stream)); }

void AudioStream::Fill(int atMost) {
  std::lock_guard lock(filling_);
  const int64_t length = data_->Frames();
  int64_t next = decoded_;
  const int64_t end = std::min(needed_ + kRoom, next + atMost);
  while (next < end) {
    const int64_t inClip = next % length;
    // A multiple of the length is the clip's end, except 0, where the decoder already stands.
    if (inClip == 0 && next > 0) {
      if (!loop_) return;  // at the end, until it is to loop after all
      decoder_.Seek(0);
    }
    const int64_t inRing = next % kRoom;
    // A piece stops at the clip's end, where the decoder must seek, and at the ring's end, where
    // writing wraps.
    const int64_t some = std::min({end - next, length - inClip, kRoom - inRing, int64_t(4096)});
    decoder_.Read(&ring_[inRing], int(some));
    // Moved after the frames are written, since Copy() takes all below it as ready.
    decoded_ = next += some;
  }
}

// Frames not decoded yet, or already given up, stay silent.
void AudioStream::Copy(int64_t first, int count, AudioFrame* to) {
  std::fill_n(to, count, AudioFrame{0, 0});
  const int64_t end = std::min<int64_t>(first + count, decoded_);
  for (int64_t next = std::max<int64_t>(first, needed_); next < end;) {
    const int64_t some = std::min(end - next, kRoom - next % kRoom);
    std::copy_n(&ring_[next % kRoom], some, to + (next - first));
    next += some;
  }
  // Comes after the copying, as it lets Fill() overwrite older frames. It does not go back.
  needed_ = std::max<int64_t>(needed_, first - kFilterReach);
}
