#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

#include "engine/audio/AudioStream.h"
#include "engine/audio/Resampler.h"

namespace {

constexpr int kBlock = 64;          // frames that are mixed at a time
constexpr float kFade = 1 / 256.f;  // most change of a voice's gain from frame to frame: none of them clicks
constexpr double kNever = std::numeric_limits<double>::infinity();

}  // namespace

// ---- Voice -------------------------------------------------------------------------------------------

Voice::Voice(std::shared_ptr<AudioData> sound, double position)
    : sound_(std::move(sound)), start_(position) {}
Voice::~Voice() = default;

const Playhead& Voice::HeadAt(double frame) const {
  size_t i = heads_.size() - 1;
  while (i > 0 && heads_[i].since > frame) --i;
  return heads_[i];
}

double Voice::Position(double frame) const {
  if (heads_.empty()) return start_;
  const Playhead& head = HeadAt(frame);
  const double position = head.At(frame);
  return position < head.end ? std::fmod(position, sound_->Frames()) : sound_->Frames();
}

bool Voice::HasEnded(double frame) const {
  if (heads_.empty()) return false;
  const Playhead& head = HeadAt(frame);
  return head.At(frame) >= head.end || frame >= until_;
}

// Brings the playhead in line with what the game has set.
void Voice::Follow(int64_t frame, double heard) {
  const bool isNew = heads_.empty();
  const double wanted = std::clamp<double>(pitch, kLeastPitch, kMostPitch);
  if (isNew || heads_.back().pitch != wanted || std::isinf(heads_.back().end) != loop) {
    const double position = isNew ? start_ : heads_.back().At(frame);
    const double length = sound_->Frames();
    heads_.push_back({frame, position, wanted, loop ? kNever : (std::floor(position / length) + 1) * length});
    if (stream_) stream_->SetLoop(loop);
  }
  if (isNew && start_ == 0) gain_ = volume;  // nothing to fade in: the clip has its own attack
  if (lasts != kNever) until_ = frame + std::exchange(lasts, kNever);
  while (heads_.size() > 1 && heads_[1].since <= heard) heads_.erase(heads_.begin());
}

// Has the samples ready that come next.
void Voice::Prepare(int64_t frame) {
  if (sound_->IsSilent()) return;
  if (!samples_ && !stream_) samples_ = sound_->Decoded();
  if (samples_) return;
  if (!stream_) {
    const double position = heads_.empty() ? start_ : heads_.back().At(frame);
    stream_ = std::make_shared<AudioStream>(sound_, int64_t(position), loop);
  }
  stream_->Fill(1 << 14);
}

void Voice::AddTo(float* out, int count, int64_t frame) {
  const Playhead& head = heads_.back();
  const double position = head.At(frame);
  const int sounding = int(std::clamp(std::ceil((head.end - position) / head.pitch), 0., double(count)));
  if (frame >= until_) stopped_ = true;
  const float target = stopped_ ? 0 : volume.load();
  if (sounding < count || (stopped_ && gain_ == 0)) done_ = true;
  if (!samples_ && !stream_) {
    gain_ = target;
    return;
  }
  float samples[2 * kBlock];
  Resample(samples, sounding, head, position);
  for (int i = 0; i < sounding; ++i) {
    if (gain_ != target) gain_ += std::clamp(target - gain_, -kFade, kFade);
    out[2 * i] += samples[2 * i] * gain_;
    out[2 * i + 1] += samples[2 * i + 1] * gain_;
  }
}

void Voice::Resample(float* out, int count, const Playhead& head, double position) {
  constexpr float kScale = 1 / 32768.f;
  AudioFrame scratch[int(kBlock * kMostPitch) + 2 * kFilterReach + 2];
  if (head.pitch == 1) {
    const AudioFrame* in = Fetch(std::llround(position), count, head, scratch);
    for (int i = 0; i < count; ++i) {
      out[2 * i] = in[i].left * kScale;
      out[2 * i + 1] = in[i].right * kScale;
    }
    return;
  }
  const int64_t first = int64_t(position) - kFilterReach;
  const double place = position - double(first);
  const int needed = int(place + (count - 1) * head.pitch) + kFilterReach + 1;
  ::Resample(Fetch(first, needed, head, scratch), place, head.pitch, out, count);
}

// Frames of the sound, numbered on through loops.
const AudioFrame* Voice::Fetch(int64_t first, int count, const Playhead& head, AudioFrame* scratch) {
  if (stream_) {
    stream_->Copy(first, count, scratch);
  } else {
    const int64_t length = samples_->size();
    const int64_t inSound = first % length;
    if (first >= 0 && inSound + count <= length) return samples_->data() + inSound;
    for (int i = 0; i < count; ++i) scratch[i] = (*samples_)[((first + i) % length + length) % length];
  }
  // Silence before the start and after the end.
  for (int i = 0; i < count; ++i)
    if (first + i < 0 || first + i >= head.end) scratch[i] = {0, 0};
  return scratch;
}

// ---- Limiter -----------------------------------------------------------------------------------------

void Limiter::Apply(float* samples, int frames) {
  constexpr float kLoudest = 0.98f, kRise = 0.002f;  // from silence to full in 0.7 s
  float peak = 0;
  for (int i = 0; i < 2 * frames; ++i) peak = std::max(peak, std::abs(samples[i]));
  const float wanted = std::min({1.f, gain_ + kRise, kLoudest / std::max(peak, kLoudest)});
  if (gain_ == 1 && wanted == 1) return;
  const float step = (wanted - gain_) / frames;
  for (int i = 0; i < frames; ++i) {
    gain_ += step;
    samples[2 * i] = std::clamp(samples[2 * i] * gain_, -1.f, 1.f);
    samples[2 * i + 1] = std::clamp(samples[2 * i + 1] * gain_, -1.f, 1.f);
  }
  gain_ = wanted;
}

// ---- Mixer -------------------------------------------------------------------------------------------

void Mixer::Start(std::shared_ptr<Voice> voice, std::shared_ptr<Voice> insteadOf) {
  newcomers_.push_back({std::move(voice), std::move(insteadOf)});
}

void Mixer::Commit(double heard, bool hasDevice) {
  if (hasDevice) {
    for (const Newcomer& newcomer : newcomers_) {
      newcomer.voice->Prepare(0);
      if (newcomer.voice->stream_) AudioStream::KeepFilled(newcomer.voice->stream_);
    }
  }
  std::vector<std::shared_ptr<Voice>> gone;  // freed after the lock
  {
    std::lock_guard lock(mutex_);
    for (const Newcomer& newcomer : newcomers_) {
      if (newcomer.insteadOf) newcomer.insteadOf->Stop();
      voices_.push_back(newcomer.voice);
    }
    for (const auto& voice : voices_) voice->Follow(given_, heard);
    const auto isDone = [](const auto& voice) { return voice->done_.load(); };
    const auto end = std::stable_partition(voices_.begin(), voices_.end(), std::not_fn(isDone));
    gone.assign(end, voices_.end());
    voices_.erase(end, voices_.end());
  }
  newcomers_.clear();
}

void Mixer::Clear() {
  std::lock_guard lock(mutex_);
  voices_.clear();
  newcomers_.clear();
  limiter_ = {};
  given_ = 0;
}

void Mixer::Run(int64_t frames, std::vector<float>* out) {
  if (!out) {
    given_ += frames;
    for (const auto& voice : voices_) {
      voice->stream_ = nullptr;  // whoever listens later gets a new one, from there on
      if (voice->stopped_ || voice->HasEnded(given_)) voice->done_ = true;
    }
    return;
  }
  while (frames > 0) {
    const int some = int(std::min<int64_t>(frames, 1024));
    for (const auto& voice : voices_) voice->Prepare(given_);
    out->resize(out->size() + 2 * some);
    Mix(out->data() + out->size() - 2 * some, some);
    frames -= some;
  }
}

void Mixer::Mix(float* stereo, int frames) {
  std::lock_guard lock(mutex_);
  std::fill_n(stereo, 2 * frames, 0.f);
  for (int done = 0; done < frames; done += kBlock) {
    const int some = std::min(kBlock, frames - done);
    for (const auto& voice : voices_)
      if (!voice->done_) voice->AddTo(stereo + 2 * done, some, given_);
    limiter_.Apply(stereo + 2 * done, some);
    given_ += some;
  }
}
