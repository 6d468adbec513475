#pragma once
// Which clip an object shows, and what leads from one to the next:
//
//   { "is": "AnimationGraph",
//     "parameters": [{ "name": "IdleSpeed", "kind": "Float", "value": 1 }],
//     "states": [
//       { "name": "Idle",  "clip": "Singers/Idle", "on": "Idle", "speedBy": "IdleSpeed" },
//       { "name": "Sing0", "clip": "Singers/SingLeft", "on": "Sing0", "then": "Idle", "blend": 0.05 }],
//     "transitions": [
//       { "from": "Idle", "to": "Sing0", "when": "Sing0 & IdleSpeed > 2", "exitTime": 0.5 }] }
//
// What `on`, `speedBy` and `when` name and `parameters` leaves out is added behind the listed parameters.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/assets/Asset.h"

NAMED_ENUM(ParameterKind, Trigger, Float, Bool, Int)

struct AnimationParameter {
  std::string name;
  ParameterKind kind = ParameterKind::Trigger;
  float value = 0;  // at first; of a trigger or bool, 1 is set
  FIELDS(name, kind, value)
};

struct AnimationState {
  std::string name;  // that of the clip, unless it says otherwise
  Ref<AnimationClip> clip;
  float speed = 1;
  std::string speedBy;  // a parameter by which the speed is multiplied
  std::string on;       // the trigger that leads here from any state, this one included
  std::string then;     // the state that follows when the clip has ended
  float blend = 0;      // seconds in which the object moves over into this state
  FIELDS(name, clip, speed, speedBy, on, then, blend)
};

struct AnimationTransition {
  std::string from;  // empty: any state
  std::string to;
  // "Trigger", "hidden", "!hidden", "speed > 0.5", "lives = 0"; all of several joined by "&"
  std::string when;
  // How much of the clip must have been played, 1 being all of it. By default all when there is no condition,
  // else nothing.
  std::optional<float> exitTime;
  std::optional<float> blend;  // that of the state it leads to, unless given
  FIELDS(from, to, when, exitTime, blend)
};

class AnimationGraph : public Asset {
 public:
  std::vector<AnimationParameter> parameters;
  std::vector<AnimationState> states;
  std::vector<AnimationTransition> transitions;
  std::string entry;  // the first state, unless given

  void Loaded() override;

  // ---- As the animator uses it: everything by its place in the lists, -1 for none ----
  struct Condition {
    enum Test { Set, NotSet, Above, Below, Equal, NotEqual };
    int parameter;
    Test test = Set;
    float value = 0;
  };
  struct Way {
    int from, to;
    float exitTime;  // below 0: none
    float blend;
    std::vector<Condition> conditions;
  };
  // Those from any state first.
  const std::vector<Way>& Ways() const { return ways_; }
  int Entry() const { return entry_; }
  int SpeedParameter(int state) const { return speedParameters_[state]; }
  int FindState(std::string_view name) const;
  int FindParameter(std::string_view name) const;

  FIELDS(parameters, states, transitions, entry)

 private:
  int ParameterFor(std::string_view name, ParameterKind kind);
  std::vector<Condition> ReadConditions(std::string_view text);
  void AddWay(const AnimationTransition& transition);

  std::vector<Way> ways_;
  std::vector<int> speedParameters_;
  int entry_ = -1;
};
