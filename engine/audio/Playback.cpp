/*
 * Turns calls on a component into voices for the mixer. Play and SetTime only note a target in
 * time_ and jumps_; Update then starts a new voice there, in the place of the old one. Until that
 * happens time_ is the position, afterwards the voice tells it. Play, Pause, Stop, SetTime, Update
 * and the queries call Refresh first, so they act on a state that knows of an end reached or a
 * sound replaced.
 */
#include "engine/audio/Playback.h"

#include <algorithm>
#include <utility>

#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"
#include "engine/scene/SceneObject.h"

namespace {

constexpr double kForever = std::numeric_limits<double>::infinity();

}  // namespace

ActiveList<Playback>& Playback::Active() {
  static ActiveList<Playback> all;
  return all;
}

void Playback::Enable() {
  Active().Add(this);
  if (playOnWake) Play();
}

void Playback::Disable() {
  Active().Remove(this);
  Stop();
}

void Playback::Play() {
  Refresh();
  if (!sound_ || !CanPlay()) return;
  // A pending jump doesn't count as running: SetTime(3) and then Play starts at 3, while Play
  // alone starts over at 0.
  const bool isRunning = state_ == State::Playing && !jumps_;
  if (isRunning || time_ >= sound_->Seconds()) time_ = 0;
  state_ = State::Playing;
  jumps_ = true;
}

void Playback::Pause() {
  Refresh();
  if (state_ == State::Playing) Halt(State::Paused, Now());
}

void Playback::UnPause() {
  if (state_ == State::Paused) Play();
}

void Playback::Stop() {
  Refresh();
  Halt(State::Stopped, 0);
}

bool Playback::IsPlaying() {
  Refresh();
  return state_ == State::Playing;
}

float Playback::Time() {
  Refresh();
  return float(Now());
}

void Playback::SetTime(float seconds) {
  Refresh();
  // Negative times and NaN both fail the comparison and become 0.
  time_ = seconds > 0 ? std::min<double>(seconds, sound_ ? sound_->Seconds() : kForever) : 0;
  jumps_ = state_ == State::Playing;
}

void Playback::StopAfter(float seconds) { lasts_ = seconds; }

void Playback::Update() {
  Refresh();
  if (state_ != State::Playing) return;
  if (jumps_) {
    if (time_ >= sound_->Seconds()) {
      if (!loop) return Halt(State::Stopped, sound_->Seconds());
      time_ = 0;
    }
    auto next = std::make_shared<Voice>(sound_, time_ * kFrameRate);
    // The rest of an earlier StopAfter passes to the new voice, so a jump doesn't prolong it. A
    // newer StopAfter wins.
    if (voice_ && lasts_ == kForever) lasts_ = voice_->Left(Audio::Heard()) / kFrameRate;
    Audio::TheMixer().Start(next, voice_);
    voice_ = std::move(next);
    jumps_ = false;
  }
  voice_->volume = Loudness();
  voice_->pitch = pitch;
  voice_->loop = loop;
  // Handed over once only; repeating it each frame would start the countdown anew.
  if (lasts_ != kForever) voice_->lasts = std::exchange(lasts_, kForever) * kFrameRate;
}

// Also before its own Enable, in which others may start it already.
bool Playback::CanPlay() const { return Object()->IsActive() && IsEnabled(); }

float Playback::Loudness() const { return mute ? 0 : volume * Audio::volume; }

double Playback::Now() const {
  return voice_ && !jumps_ ? voice_->Position(Audio::Heard()) / kFrameRate : time_;
}

void Playback::Refresh() {
  if (auto sound = Sound(); sound != sound_) {
    Halt(State::Stopped, 0);
    sound_ = std::move(sound);
  }
  if (!voice_ || jumps_ || !voice_->HasEnded(Audio::Heard())) return;
  // Cut off by StopAfter, it goes back to the start; at its natural end the time stays there.
  const bool wasCut = voice_->Left(Audio::Heard()) <= 0;
  Halt(State::Stopped, wasCut ? 0 : sound_->Seconds());
}

void Playback::Halt(State state, double time) {
  if (voice_) {
    // Must come before the voice is dropped, which alone knows how much is left.
    if (state == State::Paused && lasts_ == kForever) lasts_ = voice_->Left(Audio::Heard()) / kFrameRate;
    voice_->Stop();
    voice_ = nullptr;
  }
  if (state == State::Stopped) lasts_ = kForever;
  state_ = state;
  time_ = time;
  jumps_ = false;
}
