/*
 * Finds who answers an operation that content names by text, and has it done there. Call opens a
 * link of the chain, splits the name and lets CallOn offer the Action to the target or its
 * components until one accepts. HasOperation goes the same way with an Action made by Look, but
 * without a link or a log entry.
 */
#include "engine/core/Event.h"

#include "engine/assets/Asset.h"
#include "engine/core/Chain.h"
#include "engine/core/Log.h"
#include "engine/scene/Needs.h"

namespace {

// With 100'000 steps to a frame, at most 5'000 calls go through in one.
constexpr int kStepsOfCall = 20;  // what is called may do anything

// Splits "Lamp.Switch" into the class, which may be missing, and the operation.
std::pair<std::string_view, std::string_view> SplitOperation(std::string_view text) {
  // The last dot counts, so a class name may itself contain dots.
  const size_t dot = text.rfind('.');
  if (dot == std::string_view::npos) return {{}, text};
  return {text.substr(0, dot), text.substr(dot + 1)};
}

bool CallOn(SceneObject& object, std::string_view className, Action& action) {
  // Without a class name the object itself is asked first, then its components in order. With one,
  // only components of that class are asked.
  if (className.empty() && object.Act(action)) return true;
  const ClassInfo* wanted = className.empty() ? nullptr : ClassInfo::Find(className);
  if (!className.empty() && !wanted) return false;
  const auto components = object.Components();  // the call may add or remove some
  for (Component* component : components)
    if ((!wanted || wanted->isA(component)) && Needs::AreMet(*component) && component->Act(action))
      return true;
  return false;
}

bool CallOn(Referable* target, std::string_view className, Action& action) {
  // For a component or an asset as target, the class name plays no part.
  if (auto* object = dynamic_cast<SceneObject*>(target)) return CallOn(*object, className, action);
  if (auto* component = dynamic_cast<Component*>(target))
    return Needs::AreMet(*component) && component->Act(action);
  if (auto* asset = dynamic_cast<Asset*>(target)) return asset->Act(action);
  return false;
}

const SceneObject* ObjectOf(const Referable* target) {
  if (auto* component = dynamic_cast<const Component*>(target)) return component->Object();
  return dynamic_cast<const SceneObject*>(target);
}

std::string NameOfTarget(Referable* target) {
  if (auto* object = dynamic_cast<SceneObject*>(target)) return object->Path();
  if (auto* component = dynamic_cast<Component*>(target))
    return component->Object()->Path() + " (" + component->Class().name + ")";
  if (auto* asset = dynamic_cast<Asset*>(target)) return asset->path;
  return "?";
}

}  // namespace

namespace detail {

// A reference that already fits comes back as it is. An object otherwise stands for its first
// component of the wanted class; if there is none, or the class isn't known, the result is empty.
AnyRef AsClass(AnyRef ref, const void* tag) {
  const ClassInfo* wanted = ClassInfo::FindByTag(tag);
  if (!ref.Object() || !wanted) return {};
  if (wanted->isA(ref.Object())) return ref;
  if (const auto* object = dynamic_cast<const SceneObject*>(ref.Object()))
    for (const Component* component : object->Components())
      if (wanted->isA(component)) return component->Self();
  return {};
}

}  // namespace detail

bool Call(AnyRef target, std::string_view operation, const Argument& argument, std::string_view where) {
  Referable* object = target.Object();
  if (!object) return false;  // gone, as things go
  // The link lasts until this function returns, so whatever the operation calls in turn counts as
  // deeper.
  const ChainLink link(ObjectOf(object), kStepsOfCall);
  if (!link) return false;
  const auto [className, name] = SplitOperation(operation);
  Action action(name, argument);
  const bool done = CallOn(object, className, action);
  if (!done) {
    Log::Error(std::string(where) + (where.empty() ? "" : ": ") + NameOfTarget(object) +
               (action.Found() ? " does not take this argument for \"" : " has no operation \"") +
               std::string(operation) + "\"");
  }
  return done;
}

bool HasOperation(AnyRef target, std::string_view operation) {
  const auto [className, name] = SplitOperation(operation);
  Action look = Action::Look(name);
  // Whether the call was accepted doesn't matter here, only whether the name was found. A null
  // target fails each cast and gives false.
  CallOn(target.Object(), className, look);
  return look.Found();
}

void EventBase::CallAuthored(const Argument& own) {
  // A copy, because an operation may change this event's list while the loop runs.
  const auto calls = authored_;
  for (const AuthoredCall& call : calls) Call(call.target, call.operation, call.passOn ? own : call.argument);
}
