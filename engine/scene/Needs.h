#pragma once
// What a component can't do without, said beside its fields: references, of a list each one, and others beside it
// or in its scene.
//
//   class Lamp : public Component, public HasNeeds {
//     …
//     FIELDS(bulb, switches, brightness)
//     NEEDS(bulb, switches, Get<SpriteRenderer>(), InstanceFor<PowerStation>(*this))
//   };
//
// The game's own content has it all, and isn't looked at. What a pack brings may be incomplete. There, a component
// that lacks something is taken off before it wakes, or in the frame that takes it away, and the log names it.

#include <algorithm>
#include <iterator>

#include "engine/scene/SceneObject.h"

class HasNeeds {
 public:
  virtual ~HasNeeds() = default;
  virtual const char* Lacks() const = 0;  // the first of them that isn't there, if any
  std::string Missing() const;            // its name; empty for none
};

#define NEEDS(...)                                       \
  const char* Lacks() const override {                   \
    static const detail::FieldNames names(#__VA_ARGS__); \
    return detail::FirstMissing(names, __VA_ARGS__);     \
  }

// The one of its class that says so when it wakes. Before that, whoever will wake around the component.
template <class T>
const T* InstanceFor(const Component& component) {
  if (T::instance) return T::instance.Get();
  const SceneObject* top = component.Object();
  while (top->Parent()) top = top->Parent();
  const T* next = top->GetInChildren<T>();
  return next && !next->IsAwake() ? next : nullptr;
}

namespace detail {

template <class T>
bool IsThere(const T& need) {
  if constexpr (requires { need.begin(); })
    return std::all_of(need.begin(), need.end(), [](const auto& one) { return bool(one); });
  else
    return bool(need);
}

template <class... T>
const char* FirstMissing(const FieldNames& names, const T&... needs) {
  const bool there[] = {IsThere(needs)...};
  const size_t first = std::find(std::begin(there), std::end(there), false) - std::begin(there);
  return first < sizeof...(T) ? names[first] : nullptr;
}

}  // namespace detail

// ---- For the scene system ----
namespace Needs {

// A pack made this template, or borrows it.
void Distrust(SceneObject& original);
// Told of each live copy, before it wakes.
void Copied(const SceneObject& original, const SceneObject& copy);
void TakeOffIncomplete();
// False for one that waits to be taken off: nobody may call it.
bool AreMet(const Component& component);

}  // namespace Needs
