/*
 * Links the renderers of an object into a list as they attach and detach. Collect walks a tree,
 * parents before children, and a stable sort by sortingOrder follows. The scene's result is kept
 * until something changes; a tree's is built at each call.
 */
#include "engine/graphics/Renderer.h"

#include <algorithm>

#include "engine/graphics/Material.h"
#include "engine/scene/World.h"

REGISTER(Renderer);

void Renderer::Attach() {
  Renderer** last = &Object()->renderers_;
  while (*last) last = &(*last)->next_;
  *last = this;
}

void Renderer::Detach() {
  Renderer** link = &Object()->renderers_;
  while (*link != this) link = &(*link)->next_;
  *link = next_;
}

void Renderer::Collect(const SceneObject& tree, std::vector<Renderer*>& all) {
  if (!tree.IsActive()) return;
  for (Renderer* renderer = tree.renderers_; renderer; renderer = renderer->next_)
    if (renderer->IsActive()) all.push_back(renderer);
  for (const SceneObject* child : tree.Children()) Collect(*child, all);
}

std::vector<Renderer*> Renderer::InDrawOrder(const SceneObject& tree) {
  std::vector<Renderer*> all;
  Collect(tree, all);
  std::ranges::stable_sort(all, {}, &Renderer::sortingOrder);
  return all;
}

const std::vector<Renderer*>& Renderer::InDrawOrder() {
  static std::vector<Renderer*> inScene, sorted;
  static std::vector<int> orders;  // those by which it was sorted
  static uint32_t changes = 0;
  World& world = World::Get();
  const bool isNew = changes != world.drawOrderChanges;
  // isNew is tested first, since sorted may then hold renderers that are gone. sortingOrder can
  // change without notice, hence the comparison.
  if (!isNew && std::ranges::equal(sorted, orders, {}, &Renderer::sortingOrder)) return sorted;
  if (isNew) {
    changes = world.drawOrderChanges;
    inScene.clear();
    for (const SceneData* scene : {&world.active, &world.lasting})
      for (const SceneObject* top : scene->top) Collect(*top, inScene);
  }
  // Starting from inScene restores ties: with A before B in the scene, B going from -1 back to 0
  // would otherwise stay in front.
  sorted = inScene;
  std::ranges::stable_sort(sorted, {}, &Renderer::sortingOrder);
  orders.clear();
  for (const Renderer* renderer : sorted) orders.push_back(renderer->sortingOrder);
  return sorted;
}
