/*
 * Passes plans of what sounds from the game's thread to the device's through one lock-free atomic
 * State. Publish fills the game's plan and swaps it in, only if `given` is still the frame it was
 * made for. Advance takes a new plan, leaves the device's old one in exchange and counts the
 * frames on. Mix then adds up the voices of that plan and limits the sum. Run does the device's
 * work on the game's thread, so no device may mix meanwhile.
 */
#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/audio/AudioStream.h"

// ---- Limiter -----------------------------------------------------------------------------------------

void Limiter::Apply(float* samples, int frames) {
  constexpr float kLoudest = 0.98f, kRise = 0.002f;  // from silence to full in 0.7 s
  float peak = 0;
  for (int i = 0; i < 2 * frames; ++i) peak = std::max(peak, std::abs(samples[i]));
  // The gain falls within one block but rises by at most kRise per block. A peak of 1.96 gives
  // 0.98 / 1.96 = 0.5.
  const float wanted = std::min({1.f, gain_ + kRise, kLoudest / std::max(peak, kLoudest)});
  if (gain_ == 1 && wanted == 1) return;
  const float step = (wanted - gain_) / frames;
  for (int i = 0; i < frames; ++i) {
    gain_ += step;
    // Early in a falling ramp the gain is still too high for the peak, so the clamp is needed.
    samples[2 * i] = std::clamp(samples[2 * i] * gain_, -1.f, 1.f);
    samples[2 * i + 1] = std::clamp(samples[2 * i + 1] * gain_, -1.f, 1.f);
  }
  gain_ = wanted;
}

// ---- The game's side ---------------------------------------------------------------------------------

void Mixer::Start(std::shared_ptr<Voice> voice, std::shared_ptr<Voice> insteadOf) {
  if (insteadOf) insteadOf->Stop();
  voices_.push_back(std::move(voice));
}

void Mixer::Commit(double heard, bool hasDevice) {
  std::erase_if(voices_, [](const auto& voice) { return voice->done_.load(); });
  if (hasDevice)
    for (const auto& voice : voices_) voice->Prepare(Given(), true);
  Publish(heard);
}

void Mixer::Publish(double heard) {
  static_assert(std::atomic<State>::is_always_lock_free);
  for (const auto& voice : voices_)
    if (voice->heads_.empty() && voice->start_ == 0 && !voice->stopped_)
      voice->gain_ = voice->volume;  // nothing to fade in: the clip has its own attack
  std::vector<Sounding>& plan = plans_[written_];
  State state = state_;
  do {  // again if the device has gone on meanwhile
    // A failed exchange loads the new state, so the plan is made again for the frame that now
    // comes next.
    plan.clear();
    for (const auto& voice : voices_) plan.push_back(voice->From(state.given));
  } while (!state_.compare_exchange_weak(state, State{state.given, 1, written_}));
  for (const Sounding& sounding : plan) sounding.voice->Follow(sounding, heard);
  // `state` still holds what was there before the exchange: the spare plan, or one the device
  // never took, which is simply overwritten next time.
  written_ = state.plan;
}

void Mixer::Clear() {
  voices_.clear();
  for (auto& plan : plans_) plan.clear();
  limiter_ = {};
  // The plan's number is kept, so that it, written_ and played_ remain three different ones.
  state_ = State{0, 0, state_.load().plan};
}

void Mixer::Run(int64_t frames, std::vector<float>* out) {
  if (!out) {
    Advance(frames);
    for (const auto& voice : voices_) {
      voice->stream_ = nullptr;  // whoever listens later gets a new one, from there on
      // AddTo doesn't run here, so the end is noted in its stead; the next Commit drops the voice.
      if (voice->stopped_ || voice->HasEnded(double(Given()))) voice->done_ = true;
    }
    return;
  }
  while (frames > 0) {
    const int some = int(std::min<int64_t>(frames, 1024));
    for (const auto& voice : voices_) voice->Prepare(Given(), false);
    Publish(double(Given()));
    out->resize(out->size() + 2 * some);
    Mix(out->data() + out->size() - 2 * some, some);
    frames -= some;
  }
}

// ---- The device's side -------------------------------------------------------------------------------

int64_t Mixer::Advance(int64_t frames) {
  State state = state_;
  const auto next = [&] {
    return State{state.given + frames, 0, state.hasPlan ? played_ : unsigned(state.plan)};
  };
  while (!state_.compare_exchange_weak(state, next())) {
  }
  // If state held plan 0 and the device had 2, state now offers 2 and the device plays 0.
  if (state.hasPlan) played_ = state.plan;
  return state.given;
}

void Mixer::Mix(float* stereo, int frames) {
  int64_t frame = Advance(frames);
  std::fill_n(stereo, 2 * frames, 0.f);
  // Sounding's buffers on the stack are sized for kBlock frames, so no larger piece may be asked
  // for.
  for (int done = 0; done < frames; done += kBlock) {
    const int some = std::min(kBlock, frames - done);
    for (const Sounding& sounding : plans_[played_])
      if (!sounding.voice->done_) sounding.AddTo(stereo + 2 * done, some, frame);
    limiter_.Apply(stereo + 2 * done, some);
    frame += some;
  }
}
