#pragma once
// A thing in a scene: a name, a place, children, and components that make it what it is.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

class Renderer;
class UiRect;

// Render layers by name; cameras choose by layer.
namespace Layers {
int Index(std::string_view name);  // a new name gets the next free number; 0 is "Default"
const std::string& Name(int index);
}  // namespace Layers

class SceneObject final : public Referable {
 public:
  std::string name;
  std::string tag;

  // A new, active object: in the active scene, or under the parent.
  static SceneObject* Make(std::string name, SceneObject* parent = nullptr);

  // ---- Tree ----
  SceneObject* Parent() const { return parent_; }
  const std::vector<SceneObject*>& Children() const { return children_; }
  SceneObject* Child(size_t index) const { return index < children_.size() ? children_[index] : nullptr; }
  // Keeps the place in the world, or else the local place, rotation and scale.
  void SetParent(SceneObject* parent, bool keepWorld = true);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void SetAsLastSibling() { SetSiblingIndex(1 << 30); }
  // "Panel/Title", inactive ones included; an empty path is this object.
  SceneObject* Find(std::string_view path) const;
  // "Canvas/Panel/Title" from the top of its scene: what the log calls it.
  std::string Path() const;
  bool IsBelow(const SceneObject* other) const;  // or is it
  // Part of a template: it never wakes, and is there to be copied.
  bool IsTemplate() const { return isTemplate_; }

  // ---- Activity ----
  bool IsActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_ && !isTemplate_; }  // with all above it
  void SetActive(bool active);

  int Layer() const { return layer_; }
  void SetLayer(int layer, bool withChildren = false);

  // ---- Components ----
  template <class T>
  T* Add() {
    return static_cast<T*>(Add(ClassOf<T>()));
  }
  Component* Add(const ClassInfo& type);
  // T may be an interface.
  template <class T>
  T* Get() const {
    for (Component* component : components_)
      if (T* found = dynamic_cast<T*>(component)) return found;
    return nullptr;
  }
  template <class T>
  T* GetOrAdd() {
    T* found = Get<T>();
    return found ? found : Add<T>();
  }
  template <class T>
  std::vector<T*> GetAll() const {
    std::vector<T*> all;
    for (Component* component : components_)
      if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
    return all;
  }
  // This object first, then its children, each with all below it.
  template <class T>
  T* GetInChildren(bool inactiveToo = false) const {
    if (!inactiveToo && !active_) return nullptr;
    if (T* found = Get<T>()) return found;
    for (SceneObject* child : children_)
      if (T* found = child->GetInChildren<T>(inactiveToo)) return found;
    return nullptr;
  }
  template <class T>
  std::vector<T*> GetAllInChildren(bool inactiveToo = false) const {
    std::vector<T*> all;
    Collect(all, inactiveToo);
    return all;
  }
  // This object first, then upwards.
  template <class T>
  T* GetInParents() const {
    for (const SceneObject* object = this; object; object = object->parent_)
      if (T* found = object->Get<T>()) return found;
    return nullptr;
  }
  const std::vector<Component*>& Components() const { return components_; }

  // ---- Place ----
  // Angles are Euler angles in degrees, read back as 0 to 360; scenes are flat, so z turns, and x and y
  // foreshorten. z of a position is depth only.
  Vec3 LocalPosition() const { return localPosition_; }
  Vec3 LocalAngles() const { return localAngles_; }
  Vec3 LocalScale() const { return localScale_; }
  void SetLocalPosition(Vec3 position);
  void SetLocalAngles(Vec3 angles);
  void SetLocalScale(Vec3 scale);
  void SetLocalScale(float scale) { SetLocalScale({scale, scale, scale}); }
  // Degrees by which the up axis leans away from its right angle to the other one, counter-clockwise.
  float LocalShear() const { return localShear_; }
  void SetLocalShear(float degrees);
  // Position, angles, scale and shear from any flat transform, such as a frame of an atlas animation.
  void SetLocalTransform(const Affine& transform);
  Vec3 Position() const;
  void SetPosition(Vec3 position);
  float Rotation() const;  // about z, in the world
  void SetRotation(float degrees);
  Vec3 WorldScale() const;
  const Affine& ToWorld() const;
  Vec2 ToWorld(Vec2 local) const { return ToWorld().Apply(local); }
  Vec2 ToLocal(Vec2 world) const { return ToWorld().Inverse().Apply(world); }

  // The rectangle of an interface element, or none.
  UiRect* Rect() const { return rect_; }

  // Calls the operation on every component that has it; returns how many did.
  int Send(std::string_view operation, const Argument& argument = {});

  // What content may call on any object.
  ACTIONS(SetActive)

 private:
  friend struct World;
  friend class Renderer;
  friend class UiRect;

  SceneObject() = default;
  ~SceneObject() override = default;

  template <class T>
  void Collect(std::vector<T*>& all, bool inactiveToo) const {
    if (!inactiveToo && !active_) return;
    for (Component* component : components_)
      if (T* found = dynamic_cast<T*>(component)) all.push_back(found);
    for (SceneObject* child : children_) child->Collect(all, inactiveToo);
  }
  void MarkMoved();

  SceneObject* parent_ = nullptr;
  struct SceneData* scene_ = nullptr;  // at the top of a scene only
  std::vector<SceneObject*> children_;
  std::vector<Component*> components_;
  Vec3 localPosition_, localAngles_, localScale_{1, 1, 1};
  float localShear_ = 0;
  mutable Affine world_;
  mutable float worldZ_ = 0;
  mutable bool moved_ = true;  // world_ is out of date
  bool activeSelf_ = true;
  bool active_ = true;  // activeSelf_ and all above it
  bool isTemplate_ = false;
  bool ending_ = false;  // its last callbacks are running
  int layer_ = 0;
  UiRect* rect_ = nullptr;
  Renderer* renderers_ = nullptr;  // first of a chain
};

template <class T>
T* Component::Get() const {
  return object_->Get<T>();
}
template <class T>
T* Component::GetInChildren(bool inactiveToo) const {
  return object_->GetInChildren<T>(inactiveToo);
}

// ---- Copies and ends ---------------------------------------------------------------------------------

// Copies a template or a live object with all below it. References among the copied ones lead into the copy;
// the name gets "(Clone)". Local place, rotation and scale are kept.
SceneObject* Instantiate(const SceneObject* original, SceneObject* parent = nullptr);
template <class T>
requires std::is_base_of_v<Component, T> T* Instantiate(const T* original, SceneObject* parent = nullptr);
template <class T>
auto* Instantiate(const Ref<T>& original, SceneObject* parent = nullptr) {
  return Instantiate(static_cast<const T*>(original.Get()), parent);
}
template <class T, class U>
auto* Instantiate(const Ref<T>& original, const Ref<U>& parent) {
  return Instantiate(original, parent.Get());
}

// At the end of this frame. Components of it still see it until then.
void DestroyLater(SceneObject* object);
void DestroyLater(Component* component);
// At once: every Ref reads none when the call returns.
void DestroyNow(SceneObject* object);
void DestroyNow(Component* component);

namespace detail {
Component* SameInCopy(const Component& original, const SceneObject& copy);
}

template <class T>
requires std::is_base_of_v<Component, T> T* Instantiate(const T* original, SceneObject* parent) {
  if (!original) return nullptr;
  return static_cast<T*>(detail::SameInCopy(*original, *Instantiate(original->Object(), parent)));
}
