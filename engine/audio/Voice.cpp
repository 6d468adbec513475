/*
 * Maps frames of the device to places in a sound and adds its samples to the mix with a gliding
 * gain. On the game's thread, Prepare gets samples or a stream, From describes the voice as of one
 * frame, and Follow records that once it is published. The device's thread works on the resulting
 * Sounding, and of the Voice itself uses volume, gain_ and done_. AddTo finds how much still
 * sounds, Read brings it to the right pitch, and Fetch supplies the frames.
 */
#include "engine/audio/Voice.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/AudioStream.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Resampler.h"

namespace {

constexpr float kFade = 1 / 256.f;  // most change of a voice's gain from frame to frame: none of them clicks
constexpr double kNever = std::numeric_limits<double>::infinity();

}  // namespace

// ---- For the game ------------------------------------------------------------------------------------

Voice::Voice(std::shared_ptr<AudioData> sound, double position)
    : sound_(std::move(sound)), start_(position) {}
Voice::~Voice() = default;

const Playhead& Voice::HeadAt(double frame) const {
  // The newest head that has begun by `frame`, or else the oldest. heads_ must not be empty, or
  // the index would wrap around.
  size_t i = heads_.size() - 1;
  while (i > 0 && heads_[i].since > frame) --i;
  return heads_[i];
}

double Voice::Position(double frame) const {
  if (heads_.empty()) return start_;
  const Playhead& head = HeadAt(frame);
  const double position = head.At(frame);
  // In a loop of 1000 frames, position 2300 gives 300. At the end it is the full length, not 0.
  return position < head.end ? std::fmod(position, sound_->Frames()) : sound_->Frames();
}

bool Voice::HasEnded(double frame) const {
  if (heads_.empty()) return false;
  const Playhead& head = HeadAt(frame);
  return head.At(frame) >= head.end || frame >= until_;
}

void Voice::Prepare(int64_t frame, bool keepsFilled) {
  if (sound_->IsSilent()) return;
  // Whole samples are preferred, but a voice that has a stream stays with it.
  if (!samples_ && !stream_) samples_ = sound_->Decoded();
  if (samples_ || (stream_ && keepsFilled)) return;
  if (!stream_) {
    const double position = heads_.empty() ? start_ : heads_.back().At(frame);
    stream_ = std::make_shared<AudioStream>(sound_, int64_t(position), loop);
    if (keepsFilled) AudioStream::KeepFilled(stream_);
  }
  // Also done for a stream that was just handed to KeepFilled: what isn't decoded yet would be
  // silent.
  stream_->Fill(1 << 14);
}

// Must change nothing in the voice, as Publish may call it again for a later frame.
Sounding Voice::From(int64_t frame) {
  const double wanted = std::clamp<double>(pitch, kLeastPitch, kMostPitch);
  const bool isNew = heads_.empty();
  Playhead head = isNew ? Playhead{} : heads_.back();
  if (isNew || head.pitch != wanted || std::isinf(head.end) != loop) {
    const double position = isNew ? start_ : head.At(frame);
    const double length = sound_->Frames();
    // When looping is turned off, the current round is played out: at position 2300 of a
    // 1000-frame sound the end is 3000.
    head = {frame, position, wanted, loop ? kNever : (std::floor(position / length) + 1) * length};
  }
  return {shared_from_this(), head, lasts == kNever ? until_ : frame + lasts, stopped_, samples_, stream_};
}

// The mixer has taken it up so.
void Voice::Follow(const Sounding& sounding, double heard) {
  // A head for the same frame replaces the last one. Older heads are kept until the next one is
  // heard, as Position asks about frames given out earlier.
  if (heads_.empty() || heads_.back().since != sounding.head.since) heads_.push_back(sounding.head);
  heads_.back() = sounding.head;
  while (heads_.size() > 1 && heads_[1].since <= heard) heads_.erase(heads_.begin());
  until_ = sounding.until;
  // The limit is now in until_; left here, it would be counted anew from the next frame.
  lasts = kNever;
  if (stream_) stream_->SetLoop(loop);
}

// ---- For the device ----------------------------------------------------------------------------------

void Sounding::AddTo(float* out, int count, int64_t frame) const {
  const double position = head.At(frame);
  // Output frames before the end: 10 frames left at pitch 4 make ceil(2.5) = 3. An endless loop
  // gives `count`.
  const int sounding = int(std::clamp(std::ceil((head.end - position) / head.pitch), 0., double(count)));
  const bool isOver = stops || frame >= until;
  const float target = isOver ? 0 : voice->volume.load();
  float& gain = voice->gain_;
  // A stopped voice is done only once its gain has reached 0; from full volume that takes 256
  // frames.
  if (sounding < count || (isOver && gain == 0)) voice->done_ = true;
  // A silent sound has neither, so it needs no fade, only the bookkeeping of its end.
  if (!samples && !stream) {
    gain = target;
    return;
  }
  float read[2 * Mixer::kBlock];
  Read(read, sounding, position);
  for (int i = 0; i < sounding; ++i) {
    if (gain != target) gain += std::clamp(target - gain, -kFade, kFade);
    out[2 * i] += read[2 * i] * gain;
    out[2 * i + 1] += read[2 * i + 1] * gain;
  }
}

void Sounding::Read(float* out, int count, double position) const {
  constexpr float kScale = 1 / 32768.f;
  // Room for 64 * 4 frames, the filter's reach of 32 on both sides, and 2 for rounding: 322.
  AudioFrame scratch[int(Mixer::kBlock * kMostPitch) + 2 * kFilterReach + 2];
  if (head.pitch == 1) {
    const AudioFrame* in = Fetch(std::llround(position), count, scratch);
    for (int i = 0; i < count; ++i) {
      out[2 * i] = in[i].left * kScale;
      out[2 * i + 1] = in[i].right * kScale;
    }
    return;
  }
  // The filter also needs frames before the position. At 100.5, `first` is 68 and `place` 32.5.
  const int64_t first = int64_t(position) - kFilterReach;
  const double place = position - double(first);
  const int needed = int(place + (count - 1) * head.pitch) + kFilterReach + 1;
  Resample(Fetch(first, needed, scratch), place, head.pitch, out, count);
}

// Frames of the sound, numbered on through loops.
const AudioFrame* Sounding::Fetch(int64_t first, int count, AudioFrame* scratch) const {
  if (stream) {
    stream->Copy(first, count, scratch);
  } else {
    const int64_t length = samples->size();
    const int64_t inSound = first % length;
    // No copy is needed within one round. A finite end is a multiple of the length, so such a
    // range can't straddle it.
    if (first >= 0 && inSound + count <= length) return samples->data() + inSound;
    // The remainder of a negative number is negative, so the length is added: -3 in 1000 frames
    // reads 997, which is silenced below.
    for (int i = 0; i < count; ++i) scratch[i] = (*samples)[((first + i) % length + length) % length];
  }
  // Silence before the start and after the end.
  for (int i = 0; i < count; ++i)
    if (first + i < 0 || first + i >= head.end) scratch[i] = {0, 0};
  return scratch;
}
