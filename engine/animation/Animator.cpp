/*
 * Plays an animation graph on an object: each step moves the time on, takes the transitions that
 * are due, evaluates the state's clip, blends, applies the pose and at last makes the calls of the
 * events. The public methods go through IsReady, which binds a newly set controller before
 * anything is read or changed. The time of play is never wrapped here, so loops can be counted and
 * events found across several turns. States are changed through Enter, which resets the time, the
 * blend and the mark up to which events were called.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/PackClasses.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/ActiveList.h"

REGISTER_FOR_PACKS(Animator);

namespace {

ActiveList<Animator> active;

OnStage step(Stage::Animate, [] {
  active.ForEach(
      [](Animator& animator) { animator.Step(animator.realTime ? Time::realDelta : Time::delta); });
});

bool Holds(const AnimationGraph::Condition& condition, float value) {
  using Condition = AnimationGraph::Condition;
  switch (condition.test) {
    case Condition::Set: return value != 0;
    case Condition::NotSet: return value == 0;
    case Condition::Above: return value > condition.value;
    case Condition::Below: return value < condition.value;
    case Condition::Equal: return value == condition.value;
    case Condition::NotEqual: return value != condition.value;
  }
  return false;
}

}  // namespace

void Animator::Enable() {
  active.Add(this);
  // Starts over in the first state, while the bound fields and the other parameters stay as they
  // were. Without a bound controller the first step sees to it.
  if (used_) Enter(used_->Entry(), 0, 0);
}

void Animator::Disable() {
  active.Remove(this);
  for (AnimationParameter& parameter : parameters_)
    if (parameter.kind == ParameterKind::Trigger) parameter.value = 0;
}

// ---- Parameters --------------------------------------------------------------------------------------

void Animator::Set(std::string_view name, ParameterKind kind, float value) {
  // Must come first: a pending Rebind replaces all parameters with those of the controller and
  // would wipe out the value set here.
  IsReady();
  // The kind has to match too, so SetFloat leaves an Int of that name alone.
  for (AnimationParameter& parameter : parameters_)
    if (parameter.name == name && parameter.kind == kind) parameter.value = value;
}

void Animator::SetTrigger(const std::string& name) { Set(name, ParameterKind::Trigger, 1); }
void Animator::ResetTrigger(const std::string& name) { Set(name, ParameterKind::Trigger, 0); }
void Animator::SetFloat(const std::string& name, float value) { Set(name, ParameterKind::Float, value); }
void Animator::SetBool(const std::string& name, bool value) { Set(name, ParameterKind::Bool, value); }
void Animator::SetInt(const std::string& name, int value) { Set(name, ParameterKind::Int, float(value)); }

const std::vector<AnimationParameter>& Animator::Parameters() {
  IsReady();
  return parameters_;
}

bool Animator::HasParameter(std::string_view name) {
  const auto isNamed = [name](const AnimationParameter& parameter) { return parameter.name == name; };
  return std::ranges::any_of(Parameters(), isNamed);
}

float Animator::Get(std::string_view name) {
  for (const AnimationParameter& parameter : Parameters())
    if (parameter.name == name) return parameter.value;
  return 0;
}

// ---- States ------------------------------------------------------------------------------------------

bool Animator::IsReady() {
  if (controller != used_) Rebind();
  return used_ && state_ >= 0;
}

void Animator::Rebind() {
  // Puts the old fields back before the new ones are looked up, as a field met for the first time
  // takes its resting value from the object.
  fields_.Apply(fields_.Rest());
  used_ = controller;
  parameters_.clear();
  std::vector<Ref<AnimationClip>> clips;
  if (used_) {
    parameters_ = used_->parameters;
    // Goes in even when empty: the place in this list must equal the place of the state, by which
    // Step evaluates.
    for (const AnimationState& state : used_->states) clips.push_back(state.clip);
  }
  fields_.Bind(*Object(), clips, rest);
  pose_ = fields_.Rest();
  Enter(used_ ? used_->Entry() : -1, 0, 0);
}

void Animator::Enter(int state, float seconds, float blend) {
  // Begins at the pose last shown, even in the middle of another blend, so the object does not
  // jump. Without a blend from_ may be out of date, but Step does not read it then.
  if (blend > 0) from_ = pose_;
  blend_ = blendLeft_ = blend;
  state_ = state;
  time_ = seconds;
  // Lies below 0 because AddCalls leaves out its lower end; with 0 an event at the very start
  // would be skipped.
  called_ = -1;
  isFresh_ = true;
}

void Animator::Play(const std::string& state, float from) {
  const int found = IsReady() ? used_->FindState(state) : -1;
  if (found < 0) return;
  Enter(found, 0, 0);
  if (from <= 0) return;
  // Events up to the starting point count as called: from 0.5 in a clip of 2 s, those after 1 s
  // are still to come.
  time_ = called_ = from * ClipLength();
}

void Animator::Play(const AnimationClip& clip) {
  if (!IsReady()) return;
  for (const AnimationState& state : used_->states)
    if (state.clip == &clip) return Play(state.name);
}

void Animator::Freeze(const std::string& state, float at) {
  // Asked before Play, which does nothing for an unknown state, while the speed would still be set
  // to 0.
  if (!IsReady() || used_->FindState(state) < 0) return;
  Play(state, at);
  // Matters for a share of 0, where Play leaves the mark at -1 and an event at 0 would be called.
  called_ = time_;  // a pose calls nobody
  speed = 0;
}

const std::string& Animator::CurrentState() {
  static const std::string none;
  return IsReady() ? used_->states[state_].name : none;
}

float Animator::ClipLength() const {
  const Ref<AnimationClip>& clip = used_->states[state_].clip;
  return clip ? clip->Length() : 0;
}

float Animator::NormalisedTime() {
  if (!IsReady()) return 0;
  const float length = ClipLength();
  // A state without a clip, or with one of no length, counts as wholly played, so that what
  // follows it by `then` can come.
  return length > 0 ? time_ / length : 1;
}

float Animator::StateSpeed() {
  if (!IsReady()) return 1;
  const int factor = used_->SpeedParameter(state_);
  return used_->states[state_].speed * (factor < 0 ? 1 : parameters_[factor].value);
}

std::vector<AnimationClip*> Animator::Clips() {
  std::vector<AnimationClip*> clips;
  if (!IsReady()) return clips;
  for (const AnimationState& state : used_->states)
    if (state.clip && std::ranges::find(clips, state.clip.Get()) == clips.end())
      clips.push_back(state.clip.Get());
  return clips;
}

// ---- Steps -------------------------------------------------------------------------------------------

const AnimationGraph::Way* Animator::FindWay() {
  const float played = NormalisedTime();
  for (const AnimationGraph::Way& way : used_->Ways()) {
    // A way from any state also fits while its own target is playing, which is how a trigger
    // restarts a state.
    if ((way.from >= 0 && way.from != state_) || played < way.exitTime) continue;
    const auto holds = [this](const auto& condition) {
      return Holds(condition, parameters_[condition.parameter].value);
    };
    if (std::ranges::all_of(way.conditions, holds)) return &way;
  }
  return nullptr;
}

void Animator::TakeWays(float seconds, std::vector<AuthoredCall>& calls) {
  constexpr int kMost = 8;  // in one step: states may lead to each other in a circle
  for (int i = 0; i < kMost; ++i) {
    const AnimationGraph::Way* way = FindWay();
    if (!way) return;
    // Uses up the triggers before moving on; one left set would let the same way be taken again in
    // the next round.
    for (const auto& condition : way->conditions) {
      AnimationParameter& parameter = parameters_[condition.parameter];
      if (parameter.kind == ParameterKind::Trigger) parameter.value = 0;
    }
    const auto& clip = used_->states[state_].clip;
    // The state being left gets its remaining events. One entered outside a step and not yet shown
    // calls nobody.
    if (clip && !isFresh_) clip->AddCalls(called_, time_, calls);

    // What is left of the frame after the clip's end belongs to the next one.
    const float rate = speed * StateSpeed();
    // Say a frame of 0.1 s at rate 2 takes a clip of 1 s from 0.96 to 1.16: it is 0.16 too far,
    // which is 0.08 s of the frame. The rate must be above 0 to divide by it.
    float rest =
        way->exitTime >= 0 && rate > 0 ? (NormalisedTime() - way->exitTime) * ClipLength() / rate : 0;
    if (rest > seconds) rest = 0;  // its time had come long ago
    seconds = rest;
    Enter(way->to, 0, way->blend);
    // Only after Enter does StateSpeed speak of the new state, whose own speed applies to the rest
    // of the frame.
    time_ = rest * speed * StateSpeed();
    isFresh_ = false;
  }
}

void Animator::Step(float seconds) {
  if (!IsReady()) return;
  std::vector<AuthoredCall> calls;
  // While frozen, no transition is taken and triggers stay set, but the pose is still worked out
  // and applied below.
  if (speed != 0) {
    const float played = isFresh_ ? 0 : seconds * speed * StateSpeed();
    // A speed parameter may hold any value; an infinite or undefined step would spoil the time for
    // good. Playing backwards ends at 0.
    if (std::isfinite(played)) time_ = std::max(0.f, time_ + played);
    blendLeft_ = std::max(0.f, blendLeft_ - seconds * std::abs(speed));
    TakeWays(seconds, calls);
  }
  isFresh_ = false;

  const auto clip = used_->states[state_].clip;
  fields_.Evaluate(state_, clip ? clip->Wrapped(time_) : 0, pose_);
  // The share grows from 0 to 1: with 0.05 s left of 0.2 s the new state counts for 0.75. A blend
  // begun in this step still shows the old pose.
  if (blendLeft_ > 0) fields_.Blend(from_, 1 - blendLeft_ / blend_, pose_);
  if (clip) clip->AddCalls(called_, time_, calls);
  called_ = time_;
  fields_.Apply(pose_);
  // Has to be last: a call may play another state or rebind this animator, and nothing here is
  // read after it.
  if (!calls.empty()) MakeCalls(*Object(), calls);
}
