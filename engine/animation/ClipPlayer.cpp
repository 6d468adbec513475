/*
 * Plays one clip at a time on its object. Enabled players stand in a list that the Animate stage
 * steps; Play binds a clip to the object and rewinds, Step moves the time on, and Show writes the
 * pose of that time into the bound fields.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/ActiveList.h"

REGISTER_FOR_PACKS(ClipPlayer);

namespace {

ActiveList<ClipPlayer> active;
OnStage step(Stage::Animate, [] { active.ForEach([](ClipPlayer& player) { player.Step(Time::delta); }); });

}  // namespace

void ClipPlayer::Enable() { active.Add(this); }
void ClipPlayer::Disable() { active.Remove(this); }

void ClipPlayer::Play() {
  if (!clips.empty()) Play(clips.front());
}

void ClipPlayer::Play(const std::string& clip) {
  for (const Ref<AnimationClip>& one : clips)
    if (one && one->name == clip) return Play(one);
}

void ClipPlayer::Play(Ref<AnimationClip> clip) {
  if (!clip) return;
  // The clip that is bound already keeps its binding and just starts over.
  if (clip != clip_) {
    std::vector<RestValue> rest;
    fields_.Bind(*Object(), {clip}, rest);
    clip_ = clip;
  }
  isPlaying_ = true;
  Rewind();
}

void ClipPlayer::Stop() { isPlaying_ = false; }

void ClipPlayer::Rewind() {
  time_ = 0;
  called_ = -1;
  Show();
}

void ClipPlayer::Show() {
  if (!clip_) return;
  fields_.Evaluate(0, clip_->Wrapped(time_), pose_);
  fields_.Apply(pose_);
}

void ClipPlayer::Step(float seconds) {
  if (!isPlaying_ || !clip_) return;
  std::vector<AuthoredCall> calls;
  time_ += seconds * speed;
  clip_->AddCalls(called_, time_, calls);
  called_ = time_;
  if (!clip_->loop && time_ >= clip_->Length()) isPlaying_ = false;
  Show();
  // Made last, when time, pose and isPlaying_ are settled, so a call that stops or restarts this
  // player isn't overwritten here.
  if (!calls.empty()) MakeCalls(*Object(), calls);
}
