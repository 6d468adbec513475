/*
 * Runs the life of objects and components: builds them bare, places them, wakes, starts, steps and
 * halts their components, and at last ends and deletes them. Making and copying call no Wake;
 * Place and PlaceAll link a tree, set its active flags and only then wake it. A component that
 * runs is queued for its Start and listed for the steps its class has. Destroying runs the last
 * callbacks and empties the Refs at once, but memory is freed in Bury, so pointers held by a walk
 * stay readable until then.
 */
#include "engine/scene/World.h"

#include <algorithm>
#include <utility>

#include "engine/core/Chain.h"
#include "engine/core/Log.h"
#include "engine/core/RefVisitor.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/scene/Needs.h"
#include "engine/ui/UiRect.h"

namespace {

template <class T>
void EraseOne(std::vector<T>& list, const T& value) {
  if (auto found = std::find(list.begin(), list.end(), value); found != list.end()) list.erase(found);
}

// Stable, so components of equal order keep the order they came in, which for a collected tree is
// parents before children. Empty refs count as 0; the callers skip them.
void SortByOrder(std::vector<Ref<Component>>& components) {
  const auto orderOf = [](const Ref<Component>& one) { return one ? one->Class().order : 0; };
  if (!std::ranges::is_sorted(components, {}, orderOf)) std::ranges::stable_sort(components, {}, orderOf);
}

}  // namespace

World& World::Get() {
  static auto* world = new World;
  return *world;
}

// ---- Making ------------------------------------------------------------------------------------------

SceneObject* World::MakeBare(std::string name, bool isTemplate) {
  auto* object = new SceneObject;
  object->name = std::move(name);
  object->isTemplate_ = isTemplate;
  return object;
}

Component* World::AddBare(SceneObject& object, const ClassInfo& type) {
  if (!type.makeComponent) {
    Log::Error("\"" + type.name + "\" is no component that can be added");
    return nullptr;
  }
  Component* component = type.makeComponent();
  component->object_ = &object;
  component->class_ = &type;
  object.components_.push_back(component);
  component->Attach();
  return component;
}

void World::Join(SceneObject& child, SceneObject& parent) {
  parent.children_.push_back(&child);
  child.parent_ = &parent;
  child.MarkMoved();
  SetActiveFlags(child, parent.active_);
}

void World::SetBareActive(SceneObject& object, bool active) {
  // Flags only, no callbacks: SetActive is the one that wakes and halts.
  object.activeSelf_ = active;
  SetActiveFlags(object, !object.parent_ || object.parent_->active_);
}

void World::Place(SceneObject& tree, SceneObject* parent) {
  if (!parent) return PlaceAll({&tree});
  Join(tree, *parent);
  if (parent->isTemplate_ || !tree.active_) return;
  std::vector<Ref<Component>> components;
  CollectComponents(tree, components);
  WakeAll(std::move(components));
}

void World::PlaceAll(const std::vector<SceneObject*>& trees) {
  std::vector<Ref<Component>> components;
  // All trees are linked, fitted and flagged before anything wakes, so a Wake can find objects in
  // each of them.
  for (SceneObject* tree : trees) {
    active.top.push_back(tree);
    tree->scene_ = &active;
    UiRect::FitTree(*tree);
    SetActiveFlags(*tree, true);
    CollectComponents(*tree, components);
  }
  WakeAll(std::move(components));
}

// ---- Activity ----------------------------------------------------------------------------------------

void World::SetActiveFlags(SceneObject& object, bool active) {
  object.active_ = active && object.activeSelf_;
  for (SceneObject* child : object.children_) SetActiveFlags(*child, object.active_);
}

void World::CollectComponents(SceneObject& object, std::vector<Ref<Component>>& all) {
  if (!object.active_) return;
  // Kept as Refs, as a callback may end components further down the list.
  for (Component* component : object.components_) all.push_back(component);
  for (SceneObject* child : object.children_) CollectComponents(*child, all);
}

void World::WakeAll(std::vector<Ref<Component>> components) {
  Needs::TakeOffIncomplete();
  SortByOrder(components);
  for (const Ref<Component>& component : components)
    if (Component* c = component.Get()) Wake(*c);
}

// What is ending has had its last callbacks, or gets them next, and none that would need them once more.
bool World::MayRun(const SceneObject& object) {
  if (!object.IsActive()) return false;
  // DestroyNow marks only the object it was given, so those below learn of the end by looking
  // upwards.
  for (const SceneObject* above = &object; above; above = above->parent_)
    if (above->ending_) return false;
  return true;
}

void World::Wake(Component& component) {
  if (!MayRun(*component.object_)) return;
  if (!component.awake_) {
    // Set before the call, so that Wake runs once even if it switches its object off and on.
    component.awake_ = true;
    component.Wake();
  }
  Run(component);
}

void World::Run(Component& component) {
  // Its own Wake may have ended it or switched it off.
  if (!component.IsAlive() || component.running_ || !component.enabled_ || !MayRun(*component.object_))
    return;
  // Set before Enable, so a component that switches itself off in there goes through Halt and gets
  // its Disable.
  component.running_ = true;
  component.since_ = Time::frame;
  if (!component.started_) newcomers_.push_back(&component);
  List(component);
  if (component.object_->renderers_) ++drawOrderChanges;
  component.Enable();
}

void World::Halt(Component& component) {
  if (!component.running_) return;
  component.running_ = false;
  // The component stays in the step lists, skipped there, until Bury takes it out.
  someHalted_ = true;
  if (component.object_->renderers_) ++drawOrderChanges;
  component.Disable();
}

void World::SetActive(SceneObject& object, bool active) {
  const ChainLink link(&object, 1, ChainLink::First::IsFree);
  if (!link) return;
  object.activeSelf_ = active;
  RefreshActive(object);
}

void World::RefreshActive(SceneObject& object) {
  const bool above = !object.parent_ || object.parent_->active_;
  const bool active = above && object.activeSelf_;
  if (active == object.active_) return;

  std::vector<Ref<Component>> components;
  if (active) {
    // Flags first here, as CollectComponents passes over inactive objects. When switching off,
    // collecting comes first for the same reason.
    SetActiveFlags(object, above);
    if (object.isTemplate_) return;
    CollectComponents(object, components);
    ChainLink::Spend(int(components.size()));
    return WakeAll(std::move(components));
  }
  CollectComponents(object, components);
  ChainLink::Spend(int(components.size()));
  SetActiveFlags(object, above);
  if (object.isTemplate_) return;
  for (const Ref<Component>& component : components) {
    Component* c = component.Get();
    // A Disable earlier in the list may have ended this one or switched its object on again.
    if (!c || c->object_->IsActive()) continue;
    Halt(*c);
    detail::StopRoutinesOf(*c);
  }
}

void World::SetEnabled(Component& component, bool enabled) {
  if (component.enabled_ == enabled) return;
  component.enabled_ = enabled;
  if (!enabled) {
    Halt(component);
  } else if (component.awake_) {
    Run(component);
  }
}

void World::SetParent(SceneObject& object, SceneObject* parent, bool keepWorld) {
  RemoveFromPlace(object);
  object.parent_ = parent;
  if (parent) {
    parent->children_.push_back(&object);
  } else {
    // A child taken out of a lasting tree lands in the active scene and ends with it, unless it is
    // kept anew.
    active.top.push_back(&object);
    object.scene_ = &active;
  }
  object.MarkMoved();
  // The local position was written without SetLocalPosition, so the rectangle is told here.
  if (object.rect_ && keepWorld) object.rect_->LocalPositionSet();
  UiRect::FitTree(object);
  // Last, because it may run callbacks, and these should see the finished move.
  RefreshActive(object);
}

void World::KeepForever(SceneObject& top) {
  RemoveFromPlace(top);
  lasting.top.push_back(&top);
  top.scene_ = &lasting;
}

// ---- Steps of a frame --------------------------------------------------------------------------------

void World::List(Component& component) {
  // A component halted and run again before Bury is still in its lists and must not get in twice.
  if (component.listed_) return;
  component.listed_ = true;
  const ClassInfo& info = *component.class_;
  const auto insert = [&component](StepList& list) {
    const auto later = [](int order, const Component* other) { return order < other->class_->order; };
    // Goes behind those of equal order: with orders -10, 0, 0, 5 a new 0 lands just before the 5.
    list.insert(std::upper_bound(list.begin(), list.end(), component.class_->order, later), &component);
  };
  if (info.hasFrame) insert(frame_);
  if (info.hasLateFrame) insert(late_);
  if (info.hasFixedStep) insert(fixed_);
}

// Components come and go while their list is walked, so the walk works on a copy. Those destroyed meanwhile
// are still in memory until the frame's end.
void World::Step(StepList& list, void (Component::*callback)()) {
  const StepList walked = list;
  for (Component* component : walked)
    if (component->running_ && component->started_) (component->*callback)();
}

void World::Frame() {
  // A component that began to run in frame 12 gets its first Frame in 13 at the earliest, and only
  // after its Start.
  const StepList walked = frame_;
  for (Component* component : walked)
    if (component->running_ && component->since_ < Time::frame && component->started_) component->Frame();
}

void World::StartNewcomers() {
  // Whoever wakes during a Start is started in this round as well.
  while (!newcomers_.empty()) {
    auto batch = std::move(newcomers_);
    newcomers_.clear();
    SortByOrder(batch);
    for (const Ref<Component>& newcomer : batch) {
      Component* component = newcomer.Get();
      // One halted before its Start is dropped here and queued again by Run. One queued twice is
      // still started once.
      if (!component || !component->running_ || component->started_) continue;
      component->started_ = true;
      component->Start();
    }
  }
}

void World::Away(bool isAway) {
  std::vector<Ref<Component>> components;
  for (const SceneData* scene : {&lasting, &active})
    for (SceneObject* top : scene->top) CollectComponents(*top, components);
  for (const Ref<Component>& component : components)
    if (component && component->running_) component->Away(isAway);
}

// ---- Ends --------------------------------------------------------------------------------------------

void World::RemoveFromPlace(SceneObject& object) {
  ++drawOrderChanges;
  if (object.parent_) {
    EraseOne(object.parent_->children_, &object);
  } else if (object.scene_) {
    EraseOne(object.scene_->top, &object);
  }
  object.parent_ = nullptr;
  object.scene_ = nullptr;
}

void World::End(Component& component) {
  Halt(component);
  detail::StopRoutinesOf(component);
  // Destroy answers Wake: a component that never woke gets none, and the flag is cleared first so
  // that it cannot come twice.
  if (std::exchange(component.awake_, false)) component.Destroy();
}

void World::End(SceneObject& object) {
  // Copies: a callback may take children or components away.
  const auto components = object.components_;
  for (Component* component : components)
    if (component->IsAlive()) End(*component);
  const auto children = object.children_;
  for (SceneObject* child : children)
    if (child->IsAlive()) End(*child);
}

void World::DestroyNow(SceneObject& object) {
  // The flag stops a second call from within the callbacks and keeps anything below from waking
  // again.
  if (!object.IsAlive() || std::exchange(object.ending_, true)) return;
  // First come all callbacks, while the tree is still in its place; then it is cut off and its
  // Refs are emptied. Components of a template never woke, so they skip the first part.
  if (!object.isTemplate_) End(object);
  if (!object.IsAlive()) return;  // a callback was quicker
  RemoveFromPlace(object);
  const auto forget = [this](auto& self, SceneObject& dead) -> void {
    for (Component* component : dead.components_) {
      component->Detach();
      component->running_ = false;
      component->Forget();
      deadComponents_.push_back(component);
    }
    for (SceneObject* child : dead.children_) self(self, *child);
    dead.active_ = false;
    dead.Forget();
    deadObjects_.push_back(&dead);
  };
  forget(forget, object);
  // `forget` clears running_ without Halt, so this makes Bury clear the step lists before it
  // deletes.
  someHalted_ = true;
}

void World::DestroyNow(Component& component) {
  if (!component.IsAlive()) return;
  if (!component.object_->isTemplate_) End(component);
  if (!component.IsAlive()) return;
  component.Detach();
  EraseOne(component.object_->components_, &component);
  component.Forget();
  deadComponents_.push_back(&component);
  someHalted_ = true;
}

void World::DestroyDying() {
  while (!dying_.empty()) {
    const auto batch = std::move(dying_);
    dying_.clear();
    // Refs to what has ended meanwhile give null in both casts and are passed over.
    for (const AnyRef& ref : batch) {
      if (auto* object = dynamic_cast<SceneObject*>(ref.Object())) {
        DestroyNow(*object);
      } else if (auto* component = dynamic_cast<Component*>(ref.Object())) {
        DestroyNow(*component);
      }
    }
  }
}

void World::Bury() {
  // The step lists hold plain pointers, so they must lose the dead before the deletes below. Those
  // merely halted leave as well; with listed_ cleared, List can take them back.
  if (someHalted_) {
    Needs::TakeOffIncomplete();
    someHalted_ = false;
    const auto drop = [](const Component* component) { return !component->running_; };
    for (StepList* list : {&frame_, &late_, &fixed_}) {
      for (Component* component : *list)
        if (drop(component)) component->listed_ = false;
      std::erase_if(*list, drop);
    }
  }
  // Ends of members may destroy more.
  while (!deadComponents_.empty() || !deadObjects_.empty()) {
    const auto components = std::move(deadComponents_);
    const auto objects = std::move(deadObjects_);
    deadComponents_.clear();
    deadObjects_.clear();
    for (Component* component : components) delete component;
    for (SceneObject* object : objects) delete object;
  }
}

void World::Clear() {
  for (SceneData* scene : {&active, &lasting}) {
    while (!scene->top.empty()) DestroyNow(*scene->top.back());
    scene->name.clear();
  }
  DestroyDying();
  Bury();
  newcomers_.clear();
}

// ---- Copies ------------------------------------------------------------------------------------------

namespace {

// Refs among the copied objects lead into the copy.
struct Redirector final : RefVisitor {
  void Visit(AnyRef& ref) override {
    if (!ref.index || !ref.Object()) return;
    // A `copy` of 0 means the target is not among the copied, and the ref stays as it is. If slot
    // 7 was copied to slot 42, a ref to 7 becomes 42 with the age of slot 42.
    if (const uint32_t copy = detail::slots[ref.index].copy) ref = {copy, detail::slots[copy].age};
  }
};

struct Gather : FieldVisitor {
  std::vector<void*> values;
  void Field(const char*, void* value, const FieldType&) override { values.push_back(value); }
};

struct Fill : FieldVisitor {
  // Walks the values of the original in step with the copy. This holds only if Fields names the
  // same fields in the same order for both.
  const void* const* next;
  Redirector redirector;
  void Field(const char* name, void* value, const FieldType& type) override {
    type.copy(value, *next++);
    // Leans on the order of FieldKind: kinds that can hold refs have to stand at Ref or after it.
    if (type.kind >= FieldKind::Ref) redirector.Field(name, value, type);
  }
};

void CopyFields(Component& from, Component& to) {
  // Static to reuse its memory; the pointers lead into `from` and serve this call only.
  static Gather gather;
  gather.values.clear();
  from.Fields(gather);
  Fill fill;
  fill.next = gather.values.data();
  to.Fields(fill);
}

using Pairs = std::vector<std::pair<Component*, Component*>>;

void MarkCopy(const Referable& from, const Referable& to) {
  detail::slots[from.Self().index].copy = to.Self().index;
}

}  // namespace

SceneObject* World::Copy(const SceneObject& original, bool asTemplate) {
  Pairs components;
  std::vector<const SceneObject*> objects;
  const auto copyTree = [&](auto& self, const SceneObject& from) -> SceneObject* {
    SceneObject* to = MakeBare(from.name, asTemplate);
    to->tag = from.tag;
    to->layer_ = from.layer_;
    to->activeSelf_ = from.activeSelf_;
    to->localPosition_ = from.localPosition_;
    to->localAngles_ = from.localAngles_;
    to->localShear_ = from.localShear_;
    to->localScale_ = from.localScale_;
    objects.push_back(&from);
    MarkCopy(from, *to);
    to->components_.reserve(from.components_.size());
    for (Component* component : from.components_) {
      Component* copy = AddBare(*to, *component->class_);
      copy->enabled_ = component->enabled_;
      MarkCopy(*component, *copy);
      components.emplace_back(component, copy);
    }
    to->children_.reserve(from.children_.size());
    for (const SceneObject* child : from.children_) {
      SceneObject* copy = self(self, *child);
      // No MarkMoved is needed, as a new object starts out as moved. Active flags follow when the
      // copy is placed.
      copy->parent_ = to;
      to->children_.push_back(copy);
    }
    return to;
  };
  SceneObject* copy = copyTree(copyTree, original);
  // Only after the whole tree is made and marked, so that a ref to a later sibling finds its copy.
  for (auto [from, to] : components) CopyFields(*from, *to);

  // Marks left behind would lead refs of the next copy astray into this one.
  for (const SceneObject* object : objects) detail::slots[object->Self().index].copy = 0;
  for (auto [from, to] : components) detail::slots[from->Self().index].copy = 0;
  if (!asTemplate) Needs::Copied(original, *copy);
  return copy;
}
