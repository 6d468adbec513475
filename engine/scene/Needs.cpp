#include "engine/scene/Needs.h"

#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Stage.h"

namespace {

std::vector<Ref<SceneObject>> originals;  // templates that packs use
std::vector<Ref<Component>> watched;      // live ones with needs, in a scene with something from a pack
OnReset reset([] {
  originals.clear();
  watched.clear();
});

template <class T>
bool Has(const std::vector<Ref<T>>& list, const T* one) {
  return std::ranges::any_of(list, [one](const Ref<T>& other) { return other == one; });
}

template <class T>
void DropDead(std::vector<Ref<T>>& list) {
  std::erase_if(list, [](const Ref<T>& one) { return !one; });
}

// Of a need as it is written: "Get<Canvas>()" is a Canvas.
std::string NameOf(std::string_view need) {
  const size_t open = need.find('<');
  if (open != need.npos) return std::string(need.substr(open + 1, need.find('>') - open - 1));
  if (need.ends_with("()")) need.remove_suffix(2);
  return std::string(need);
}

const char* LackOf(const Component& component) { return dynamic_cast<const HasNeeds&>(component).Lacks(); }

void Watch(const SceneObject& tree) {
  for (Component* component : tree.Components())
    if (dynamic_cast<HasNeeds*>(component)) watched.push_back(component);
  for (const SceneObject* child : tree.Children()) Watch(*child);
}

bool TakeOff(Component& component) {
  const char* lacking = component.Object()->IsActive() ? LackOf(component) : nullptr;
  if (!lacking) return false;
  Log::Error(component.Object()->Path() + " (" + component.Class().name + ") lacks its " + NameOf(lacking) +
             ", and is taken off");
  DestroyNow(&component);
  return true;
}

}  // namespace

std::string HasNeeds::Missing() const {
  const char* need = Lacks();
  return need ? NameOf(std::string_view(need)) : "";
}

void Needs::Distrust(SceneObject& original) {
  DropDead(originals);
  if (!Has(originals, &original)) originals.push_back(&original);
}

void Needs::Copied(const SceneObject& original, const SceneObject& copy) {
  if (originals.empty()) return;
  SceneObject* top = const_cast<SceneObject*>(&original);
  while (top->Parent()) top = top->Parent();
  // What the game itself puts beside a pack's parts may need one of them.
  if (!watched.empty() || Has(originals, top)) Watch(copy);
}

// Others may need what is taken off.
void Needs::TakeOffIncomplete() {
  bool isOneLess = !watched.empty();
  while (std::exchange(isOneLess, false)) {
    const auto looked = watched;
    for (const Ref<Component>& component : looked)
      if (component && TakeOff(*component)) isOneLess = true;
  }
  DropDead(watched);
}

bool Needs::AreMet(const Component& component) {
  return watched.empty() || !Has(watched, const_cast<Component*>(&component)) || !LackOf(component);
}
