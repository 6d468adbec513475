/*
 * Resolves the names in an animation graph to places in its lists, so that whoever plays it need
 * not compare strings in each step. Loaded first names the states and finds their speed
 * parameters, then makes ways of the listed transitions and of the short forms `on` and `then`.
 * Reading conditions may add parameters behind the listed ones; places already handed out stay
 * valid, as nothing is inserted in front or removed. The order of the ways is their rank, because
 * the first one that fits is taken.
 */
#include "engine/animation/AnimationGraph.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Trim.h"

REGISTER_FOR_PACKS(AnimationGraph);

namespace {

template <class T>
int IndexOf(const std::vector<T>& list, std::string_view name) {
  const auto found =
      std::find_if(list.begin(), list.end(), [name](const T& entry) { return entry.name == name; });
  return found == list.end() ? -1 : int(found - list.begin());
}

}  // namespace

int AnimationGraph::FindState(std::string_view name) const { return IndexOf(states, name); }
int AnimationGraph::FindParameter(std::string_view name) const { return IndexOf(parameters, name); }

// The kind matters only for a name that is new. A known parameter keeps its own, so the first
// mention decides, and loading again adds nothing twice.
int AnimationGraph::ParameterFor(std::string_view name, ParameterKind kind) {
  const int found = FindParameter(name);
  if (found >= 0) return found;
  parameters.push_back({std::string(name), kind, 0});
  return int(parameters.size()) - 1;
}

std::vector<AnimationGraph::Condition> AnimationGraph::ReadConditions(std::string_view text) {
  std::vector<Condition> conditions;
  while (!Trim(text).empty()) {
    const size_t end = std::min(text.find('&'), text.size());
    const std::string_view part = Trim(text.substr(0, end));
    text.remove_prefix(std::min(end + 1, text.size()));

    if (part.starts_with('!')) {
      conditions.push_back({ParameterFor(Trim(part.substr(1)), ParameterKind::Bool), Condition::NotSet, 0});
      continue;
    }
    // The sign runs from the first of these characters to the last: in "lives != 0" that is 6 up
    // to 8, which cuts out "!=". A pair that is not in the table, such as ">=", ends in the error
    // below.
    const size_t sign = part.find_first_of("<>=!");
    if (sign == std::string_view::npos) {
      conditions.push_back({ParameterFor(part, ParameterKind::Trigger), Condition::Set, 0});
      continue;
    }
    static constexpr std::pair<std::string_view, Condition::Test> kTests[] = {{">", Condition::Above},
                                                                              {"<", Condition::Below},
                                                                              {"=", Condition::Equal},
                                                                              {"!=", Condition::NotEqual}};
    const size_t value = part.find_last_of("<>=!") + 1;
    const auto number = ParseFloat(part.substr(value));
    const auto test = std::find_if(std::begin(kTests), std::end(kTests), [&](const auto& known) {
      return known.first == part.substr(sign, value - sign);
    });
    if (test == std::end(kTests) || !number) {
      Log::Error("Controller \"" + path + "\": \"" + std::string(part) + "\" is no condition");
      continue;
    }
    const int parameter = ParameterFor(Trim(part.substr(0, sign)), ParameterKind::Float);
    conditions.push_back({parameter, test->second, *number});
  }
  return conditions;
}

void AnimationGraph::AddWay(const AnimationTransition& transition) {
  const int from = FindState(transition.from), to = FindState(transition.to);
  // Place -1 means "any state" only where `from` was left empty; a misspelt name must not turn
  // into that. Nothing has been added to the parameters yet when a transition is refused here.
  if (to < 0 || (from < 0 && !transition.from.empty())) {
    Log::Error("Controller \"" + path + "\": no state \"" + (to < 0 ? transition.to : transition.from) +
               "\"");
    return;
  }
  // The -1 is below any share that can have been played, so a way with conditions need not wait
  // for the clip.
  const float exitTime = transition.exitTime.value_or(transition.when.empty() ? 1.f : -1.f);
  ways_.push_back(
      {from, to, exitTime, transition.blend.value_or(states[to].blend), ReadConditions(transition.when)});
}

void AnimationGraph::Loaded() {
  ways_.clear();
  speedParameters_.clear();
  for (AnimationState& state : states) {
    if (state.name.empty() && state.clip) state.name = state.clip->name;
    // Has to be asked before ParameterFor, which adds the name. A parameter made here starts at 1,
    // since the 0 it is created with would bring the state to a standstill.
    const bool known = state.speedBy.empty() || FindParameter(state.speedBy) >= 0;
    speedParameters_.push_back(state.speedBy.empty() ? -1
                                                     : ParameterFor(state.speedBy, ParameterKind::Float));
    if (!known) parameters.back().value = 1;
  }
  // All states have their names by now, which AddWay looks up. Listed transitions go in ahead of
  // the short forms and so win over them within their group.
  for (const AnimationTransition& transition : transitions) AddWay(transition);
  for (const AnimationState& state : states) {
    if (!state.on.empty()) AddWay({"", state.name, state.on, {}, {}});
    if (!state.then.empty()) AddWay({state.name, state.then, "", {}, {}});
  }
  // Has to be stable: inside both groups the order made above still decides.
  std::stable_partition(ways_.begin(), ways_.end(), [](const Way& way) { return way.from < 0; });
  entry_ = entry.empty() ? 0 : FindState(entry);
  if (entry_ < 0) Log::Error("Controller \"" + path + "\": no state \"" + entry + "\" to start in");
  // Without any states the default place 0 does not exist, so there is no entry.
  if (entry_ >= int(states.size())) entry_ = -1;
}
