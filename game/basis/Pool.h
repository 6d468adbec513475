#pragma once
// Copies of one template that are used again and again: notes, effects, toasts.

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class Pool : public std::enable_shared_from_this<Pool> {
 public:
  using Created = std::function<void(SceneObject*)>;

  static std::shared_ptr<Pool> Make(Created onCreate = {});

  Ref<SceneObject> original;                // what new copies are made from
  std::vector<Ref<SceneObject>> freeItems;  // the one released longest ago comes first
  std::vector<Ref<SceneObject>> usedItems;
  Created onCreate;  // once for every new copy

  // A free one, switched on; else a new one if it may grow and knows from what and where; else none.
  SceneObject* Get(bool canGrow = true);
  // One that its owner made without the pool.
  void MarkInUse(SceneObject* object) { usedItems.push_back(object); }
  // Switch it off yourself, or say so here.
  void Release(SceneObject* object);
  void Release(SceneObject* object, bool active);
  void ReleaseAfter(SceneObject* object, float seconds);
  void ReleaseAll();
  void DestroyAll();

  // A free copy, still switched off.
  SceneObject* AddNew(Ref<SceneObject> original, SceneObject* parent);
  // `count` copies, one a frame, unless there are that many.
  Routine<> Prewarm(Ref<SceneObject> original, Ref<SceneObject> parent, int count);
};

// Pools by name: one for each template that goes by it.
using Pools = std::multimap<std::string, std::shared_ptr<Pool>>;
// The place of a template's pool, empty at first. Copies of templates that are gone, as with their stage, go now.
std::shared_ptr<Pool>& PoolOf(Pools& pools, const std::string& name, const Ref<SceneObject>& original);

// On what is pooled: it knows where to go back to.
class PoolItem : public Component {
 public:
  std::weak_ptr<Pool> pool;
};
