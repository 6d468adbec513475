/*
 * Reuses scene objects instead of making and destroying them each time. Get moves an object from
 * freeItems to usedItems and switches it on; the Release methods move it back. A new copy enters
 * through AddNew, as a free item that is switched off. The lists hold Refs, which are tested
 * before use because an object may have been destroyed elsewhere.
 */
#include "game/basis/Pool.h"

#include <algorithm>
#include <utility>

#include "game/basis/CoroutineFunction.h"

REGISTER(PoolItem);

std::shared_ptr<Pool> Pool::Make(Created onCreate) {
  auto pool = std::make_shared<Pool>();
  pool->onCreate = std::move(onCreate);
  return pool;
}

SceneObject* Pool::Get(bool canGrow) {
  while (true) {
    while (!freeItems.empty()) {
      SceneObject* object = freeItems.front().Get();
      freeItems.erase(freeItems.begin());
      if (!object) continue;  // went with its parent
      usedItems.push_back(object);
      object->SetActive(true);
      return object;
    }
    // Nothing is free: one copy is made from the original, or else from the first used item, and
    // the loop's next turn takes it. Without permission, model or parent the answer is null.
    SceneObject* sample = usedItems.empty() ? nullptr : usedItems.front().Get();
    SceneObject* from = original ? original.Get() : sample;
    SceneObject* parent = sample ? sample->Parent() : from ? from->Parent() : nullptr;
    if (!canGrow || !from || !parent) return nullptr;
    AddNew(from, parent);
  }
}

void Pool::Release(SceneObject* object) {
  if (const auto used = std::find(usedItems.begin(), usedItems.end(), object); used != usedItems.end())
    usedItems.erase(used);
  // The test keeps an object that is released twice from being handed out twice.
  if (std::find(freeItems.begin(), freeItems.end(), object) == freeItems.end()) freeItems.push_back(object);
}

void Pool::Release(SceneObject* object, bool active) {
  object->SetActive(active);
  Release(object);
}

void Pool::ReleaseAfter(SceneObject* object, float seconds) {
  // Zero or less means no release at all, not one at once.
  if (seconds <= 0) return;
  CoroutineFunction::PlayAfterTime(seconds, [pool = shared_from_this(), object = Ref(object)] {
    if (object) pool->Release(object.Get());
  });
}

// The list is emptied first, since Release erases from usedItems, which would upset a loop over
// it.
void Pool::ReleaseAll() {
  // Some give themselves back when they are switched off.
  for (const Ref<SceneObject>& object : std::exchange(usedItems, {}))
    if (object) Release(object.Get(), false);
}

void Pool::DestroyAll() {
  for (auto* items : {&usedItems, &freeItems}) {
    for (const Ref<SceneObject>& object : std::exchange(*items, {}))
      if (object) DestroyNow(object.Get());
  }
}

SceneObject* Pool::AddNew(Ref<SceneObject> from, SceneObject* parent) {
  SceneObject* object = Instantiate(from, parent);
  object->SetActive(false);
  freeItems.push_back(object);
  if (auto* item = object->Get<PoolItem>()) item->pool = weak_from_this();
  if (onCreate) onCreate(object);
  original = from;
  return object;
}

Routine<> Pool::Prewarm(Ref<SceneObject> from, Ref<SceneObject> parent, int count) {
  // Keeps the pool alive while the routine waits; `from` and `parent` are tested again after each
  // frame.
  const auto self = shared_from_this();
  if (int(freeItems.size()) >= count) co_return;
  for (int i = 0; i < count && from && parent; ++i) {
    AddNew(from, parent.Get());
    co_await NextFrame();
  }
}

// First drops pools whose original is gone while they still have entries; a pool without entries
// stays. Several pools may share a name, one for each original. A missing one is added as null,
// and the caller must fill it before the next call, which reads every entry.
std::shared_ptr<Pool>& PoolOf(Pools& pools, const std::string& name, const Ref<SceneObject>& original) {
  std::erase_if(pools, [](const auto& entry) {
    Pool& pool = *entry.second;
    const bool isLeft = !pool.original && !(pool.usedItems.empty() && pool.freeItems.empty());
    if (isLeft) pool.DestroyAll();
    return isLeft;
  });
  const auto [first, last] = pools.equal_range(name);
  const auto found =
      std::find_if(first, last, [&](const auto& entry) { return entry.second->original == original; });
  return found == last ? pools.emplace(name, nullptr)->second : found->second;
}
