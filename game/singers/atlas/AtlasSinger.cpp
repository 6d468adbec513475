/*
 * Makes clips and a controller from the labels of a baked animation and hands them to the Animator
 * and the Character. PosesOf turns labels into ranges of frames, MakeClip turns a range into a
 * clip that drives MainAnimation.shownFrame, and MakeController links the clips into states. The
 * results are kept with the shared content, so the first singer builds them and later ones reuse
 * them; the MainAnimation has to be loaded before Wake runs.
 */
#include "game/singers/atlas/AtlasSinger.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "game/singers/Character.h"
#include "game/singers/atlas/MainAnimation.h"

REGISTER_FOR_PACKS(AtlasSinger);

namespace {

constexpr int kLanes = 8;  // from 4 on other versions of them

struct Pose {
  std::string name;
  int start, end;
};

// A pose lasts until the next label or the end of the animation; its own end is no longer part of
// it. With Idle at 0, Sing0 at 12 and a duration of 20 they cover 0 to 11 and 12 to 19. Labels on
// one frame share a range, and one at or past the end gives no pose.
std::vector<Pose> PosesOf(const Atlas::BakedAnimation& baked) {
  std::vector<Pose> poses;
  for (const auto& [name, start] : baked.labelFrames) {
    int end = baked.Duration();
    for (const auto& [other, next] : baked.labelFrames)
      if (next > start) end = std::min(end, next);
    if (end > start) poses.push_back({name, start, end});
  }
  return poses;
}

// Runs through the frames; a number between two of them is rounded.
AnimationClip* MakeClip(const Pose& pose, float framerate) {
  auto* clip = new AnimationClip;
  clip->name = pose.name;
  clip->length = float(pose.end - pose.start) / (framerate > 0 ? framerate : 24);
  clip->loop = pose.name.starts_with("Idle") || pose.name.starts_with("SingLongStart");
  clip->ease = Ease::Linear;
  // The margins give the frames nearly equal time once rounded: 12 to 20 runs from 11.51 to 19.49,
  // so it starts on 12 and ends on 19 without touching 20.
  clip->tracks["."]["MainAnimation.shownFrame"] = "0: " + ToText(float(pose.start) - 0.49f) + ", " +
                                                  ToText(clip->length) + ": " +
                                                  ToText(float(pose.end) - 0.51f);
  clip->Loaded();
  return clip;
}

AnimationGraph* MakeController(const std::vector<AnimationClip*>& clips) {
  auto* controller = new AnimationGraph;
  const auto find = [&clips](const std::string& name) -> AnimationClip* {
    const auto found = std::ranges::find(clips, name, &AnimationClip::name);
    return found == clips.end() ? nullptr : *found;
  };
  const std::string rest = find("Idle") ? "Idle" : "idle_stop";
  const auto add = [&](const std::string& name, AnimationClip* clip, const std::string& speedBy,
                       const std::string& then) {
    // What has no clip gets no state, except rest, which others return to.
    if (!clip && name != rest) return;
    if (!speedBy.empty()) controller->parameters.push_back({speedBy, ParameterKind::Float, 1});
    AnimationState state;
    state.name = state.on = name;
    state.clip = clip;
    state.speedBy = speedBy;
    state.then = then;
    controller->states.push_back(state);
  };
  add(rest, find("Idle"), "IdleSpeed", "");
  for (const char* side : {"danceLeft", "danceRight"}) add(side, find(side), "", "");
  for (int lane = 0; lane < kLanes; ++lane) {
    const std::string number = std::to_string(lane);
    AnimationClip *sung = find("Sing" + number), *held = find("SingLongStart" + number);
    add("Sing" + number, sung, "", rest);
    // A lane without a clip for long notes holds its short one instead.
    add("SingLongStart" + number, held ? held : sung, "SingLongSpeed" + number, "");
    add("MissNote" + number, find("MissNote" + number), "", rest);
    controller->transitions.push_back({"", rest, "SingLongEnd" + number});
  }
  for (const char* end : {"Win", "Lose"}) add(end, find(end), "", "");
  // "Hey", and whatever else is called by its name.
  for (AnimationClip* clip : clips)
    if (std::ranges::find(controller->states, clip->name, &AnimationState::name) == controller->states.end())
      add(clip->name, clip, "", clip->loop ? "" : rest);
  controller->Loaded();
  return controller;
}

}  // namespace

void AtlasSinger::Wake() {
  auto* animation = Get<MainAnimation>();
  auto* animator = Get<Animator>();
  auto* singer = Get<Character>();
  if (!animation || !animation->Shared() || !animator || !singer) return;
  MainAnimation::Content& shared = *animation->Shared();
  if (shared.made.empty()) {
    std::vector<AnimationClip*> clips;
    for (const Pose& pose : PosesOf(*shared.baked))
      clips.push_back(MakeClip(pose, shared.baked->animation.framerate));
    // The controller has to go in first, since front() is taken for it below.
    shared.made.emplace_back(MakeController(clips));
    for (AnimationClip* clip : clips) shared.made.emplace_back(clip);
  }
  animator->controller = dynamic_cast<AnimationGraph*>(shared.made.front().get());
  singer->animator = animator;
  singer->singLongClip.resize(kLanes);
  // Asked of the animator, as the list above exists just for the singer that built it.
  for (AnimationClip* clip : animator->Clips()) {
    if (clip->name == "Idle") singer->idleClip = clip;
    for (int lane = 0; lane < kLanes; ++lane)
      if (clip->name == "SingLongStart" + std::to_string(lane)) singer->singLongClip[lane] = clip;
  }
}
