/*
 * Walks a worklist from the top objects of the loaded scenes, or from one given tree, and gathers
 * what can be reached from there. The fields of each asset and tree found are visited, and what
 * they refer to is added in turn until nothing is left open.
 */
#include "engine/scene/Reachable.h"

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/RefVisitor.h"
#include "engine/scene/Scenes.h"

namespace {

class Walker final : public RefVisitor {
 public:
  Walker() { entersShared_ = true; }

  // A reference to a component or a child counts as one to the top of its tree, since Enter covers
  // the whole tree from there.
  void Visit(AnyRef& ref) override {
    Referable* target = ref.Object();
    if (auto* component = dynamic_cast<Component*>(target)) target = component->Object();
    if (auto* object = dynamic_cast<SceneObject*>(target))
      while (object->Parent()) target = object = object->Parent();
    Add(target);
  }
  // Only newcomers are opened, so references in a circle come to an end.
  void Add(Referable* target) {
    if (target && found_.insert(target).second) open_.push_back(target);
  }
  std::unordered_set<const Referable*> Run() {
    while (!open_.empty()) {
      Referable* next = open_.back();
      open_.pop_back();
      if (auto* asset = dynamic_cast<Asset*>(next)) asset->Fields(*this);
      if (auto* tree = dynamic_cast<SceneObject*>(next)) Enter(*tree);
    }
    return std::move(found_);
  }

 private:
  void Enter(SceneObject& tree) {
    for (Component* component : tree.Components()) component->Fields(*this);
    for (SceneObject* child : tree.Children()) Enter(*child);
  }

  std::unordered_set<const Referable*> found_;
  std::vector<Referable*> open_;
};

}  // namespace

std::unordered_set<const Referable*> Reachable() {
  Walker walker;
  for (SceneObject* top : Scenes::TopObjects()) walker.Add(top);
  return walker.Run();
}

std::unordered_set<const Referable*> ReachableFrom(SceneObject& tree) {
  Walker walker;
  walker.Add(&tree);
  return walker.Run();
}
