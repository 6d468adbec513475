#pragma once
// Moves an object and its parts as an animation controller says. It is stepped after Frame, tweens and
// routines.

#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimatedFields.h"
#include "engine/animation/AnimationGraph.h"
#include "engine/scene/Component.h"

class Animator : public Component {
 public:
  // May be replaced at any time: the object goes back to rest and starts anew, with the new one's parameters.
  Ref<AnimationGraph> controller;
  float speed = 1;  // 0 freezes
  bool realTime = false;

  // ---- Parameters. A name that the controller does not have does nothing. ----
  void SetTrigger(const std::string& name);  // stays set until a transition uses it
  void ResetTrigger(const std::string& name);
  void SetFloat(const std::string& name, float value);
  void SetBool(const std::string& name, bool value);
  void SetInt(const std::string& name, int value);
  bool HasParameter(std::string_view name);
  float Get(std::string_view name);  // 1 for a trigger or bool that is set; 0 for an unknown one
  const std::vector<AnimationParameter>& Parameters();  // in order, with their present values

  // ---- States. An unknown one leaves everything as it is. ----
  // From the given share of its clip.
  void Play(const std::string& state, float from = 0);
  void Play(const AnimationClip& clip);  // the first state that shows it
  // Shows the state at that share of its clip, and freezes.
  void Freeze(const std::string& state, float at);
  const std::string& CurrentState();    // empty without a controller
  float NormalisedTime();               // share of the clip that was played; a loop counts on beyond 1
  float StateSpeed();                   // of the current state, without `speed`
  std::vector<AnimationClip*> Clips();  // each once, in the order of the states

  // Back to rest and to the first state, parameters too; parts are looked up again.
  void Rebind();
  // Moves on at once; 0 shows what was set since the last frame.
  void Step(float seconds);

  void Enable() override;
  void Disable() override;

  // How the object is at rest; copies need it.
  std::vector<RestValue> rest;

  FIELDS(controller, speed, realTime, rest)
  ACTIONS(SetTrigger, ResetTrigger, Play, Rebind)

 private:
  // Sees to it that the controller is the one in use; false when there is none with a state.
  bool IsReady();
  void Set(std::string_view name, ParameterKind kind, float value);
  void Enter(int state, float seconds, float blend);
  float ClipLength() const;
  const AnimationGraph::Way* FindWay();
  // Takes the transitions that are due after `seconds`, and adds the calls of the states that are left.
  void TakeWays(float seconds, std::vector<AuthoredCall>& calls);

  Ref<AnimationGraph> used_;
  std::vector<AnimationParameter> parameters_;
  AnimatedFields fields_;
  AnimatedFields::Pose pose_, from_;  // shown now; where a blend began
  float blend_ = 0, blendLeft_ = 0;
  int state_ = -1;
  float time_ = 0;        // played of the state's clip, in seconds
  float called_ = -1;     // up to where events were called
  bool isFresh_ = false;  // entered outside a step: the next one shows its start
};
