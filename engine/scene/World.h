#pragma once
// The inside of the scene system: who wakes, steps, is copied and buried, and when. Game code has no use for it.

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

// The objects at the top of a scene.
struct SceneData {
  std::string name;
  std::vector<SceneObject*> top;
};

struct World {
  static World& Get();

  SceneData active;
  SceneData lasting;  // outlives the active one
  // Counts up when renderers come or go, or objects change places: drawing sorts anew.
  uint32_t drawOrderChanges = 0;

  // ---- Making ----
  // Not yet in a scene or under a parent; neither active nor awake.
  static SceneObject* MakeBare(std::string name, bool isTemplate);
  static Component* AddBare(SceneObject& object, const ClassInfo& type);
  static void Join(SceneObject& child, SceneObject& parent);
  static void SetBareActive(SceneObject& object, bool active);
  // Puts a bare tree in its place and wakes it.
  void Place(SceneObject& tree, SceneObject* parent);
  // Puts bare trees at the top of the active scene: all of them stand there before the first wakes.
  void PlaceAll(const std::vector<SceneObject*>& trees);
  SceneObject* Copy(const SceneObject& original, bool asTemplate);

  // ---- Activity ----
  void SetActive(SceneObject& object, bool active);
  void SetEnabled(Component& component, bool enabled);
  void Wake(Component& component);
  static int ActiveSince(const Component& component) { return component.since_; }  // in frames
  void SetParent(SceneObject& object, SceneObject* parent, bool keepWorld);
  void KeepForever(SceneObject& top);

  // ---- Ends ----
  void DestroyLater(AnyRef what) { dying_.push_back(what); }
  void DestroyNow(SceneObject& object);
  void DestroyNow(Component& component);
  void DestroyDying();
  // Frees what was destroyed; nothing of it may be running.
  void Bury();

  // ---- Steps of a frame ----
  void StepSceneLoad();
  void StartNewcomers();
  void FixedStep() { Step(fixed_, &Component::FixedStep); }
  void Frame();
  void LateFrame() { Step(late_, &Component::LateFrame); }
  void Away(bool isAway);
  void Clear();

 private:
  // Components with a callback, by order number and then by the time of their coming.
  using StepList = std::vector<Component*>;

  // Brings the object in line with its own flag and what is above it.
  void RefreshActive(SceneObject& object);
  static void SetActiveFlags(SceneObject& object, bool active);
  static void CollectComponents(SceneObject& object, std::vector<Ref<Component>>& all);
  static bool MayRun(const SceneObject& object);
  void WakeAll(std::vector<Ref<Component>> components);
  void Run(Component& component);
  void Halt(Component& component);
  void List(Component& component);
  void Step(StepList& list, void (Component::*callback)());
  void RemoveFromPlace(SceneObject& object);
  void End(SceneObject& object);
  void End(Component& component);

  std::vector<Ref<Component>> newcomers_;
  StepList frame_, late_, fixed_;
  bool someHalted_ = false;
  std::vector<AnyRef> dying_;
  std::vector<SceneObject*> deadObjects_;
  std::vector<Component*> deadComponents_;
};
