/*
 * Tests boxes that turn with their objects against points and each other, and tells listeners when
 * an overlap begins or ends. Enable and Disable keep the list of active colliders; at the fixed
 * stage NoticeOthers compares each one with that list and with `touching_`, what it knew before.
 * Each side of a pair notices for itself. AllAt and TopAt search the same list for a point.
 */
#include "engine/physics/BoxCollider.h"

#include <algorithm>
#include <array>
#include <functional>

#include "engine/assets/PackClasses.h"
#include "engine/core/Stage.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/SceneObject.h"

REGISTER_FOR_PACKS(BoxCollider);

namespace {

ActiveList<BoxCollider> active;

using Corners = std::array<Vec2, 4>;

// The corners go round the box, so neighbours in the array share an edge; IsApart needs that
// order.
Corners CornersOf(const BoxCollider& box) {
  const Vec2 half = box.size / 2;
  const Affine& world = box.Object()->ToWorld();
  return {world.Apply(box.center - half), world.Apply(box.center + Vec2{half.x, -half.y}),
          world.Apply(box.center + half), world.Apply(box.center + Vec2{-half.x, half.y})};
}

// Is there a line along an edge of `p` with all of `q` on its far side?
bool IsApart(const Corners& p, const Corners& q) {
  // Two edges do, as the opposite ones are parallel. The edges of `q` get their turn in the second
  // call from Overlaps.
  for (int i = 0; i < 2; ++i) {
    const Vec2 edge = p[i + 1] - p[i], normal{-edge.y, edge.x};
    const auto along = [normal](Vec2 a, Vec2 b) {
      return a.x * normal.x + a.y * normal.y < b.x * normal.x + b.y * normal.y;
    };
    const auto [pLow, pHigh] = std::minmax_element(p.begin(), p.end(), along);
    const auto [qLow, qHigh] = std::minmax_element(q.begin(), q.end(), along);
    // Spans from 0 to 1 and from 1 to 2 are apart, as 1 isn't less than 1. A box without width or
    // height has an edge of length 0, makes all comparisons false and so overlaps nothing.
    if (!along(*pLow, *qHigh) || !along(*qLow, *pHigh)) return true;
  }
  return false;
}

// Where the object's first renderer comes in the order of drawing; below 0 for what is not seen.
int DrawnAt(const SceneObject& object) {
  const auto* renderer = object.GetInChildren<Renderer>();
  const auto& all = Renderer::InDrawOrder();
  const auto found = std::ranges::find(all, renderer);
  return found == all.end() ? -1 : int(found - all.begin());
}

}  // namespace

static OnStage step(Stage::Fixed,
                    [] { active.ForEach([](BoxCollider& collider) { collider.NoticeOthers(); }); });

void BoxCollider::Enable() { active.Add(this); }

void BoxCollider::Disable() {
  active.Remove(this);
  // No onExit is told here. After the next Enable, whatever overlaps counts as new.
  touching_.clear();
}

Rect BoxCollider::WorldBounds() const {
  return Object()->ToWorld().Bounds({center.x - size.x / 2, center.y - size.y / 2, size.x, size.y});
}

bool BoxCollider::Contains(Vec2 world, float heightFactor) const {
  // A flat transform has no inverse to bring the point back with.
  if (Object()->ToWorld().IsFlat()) return false;
  const Vec2 point = Object()->ToLocal(world) - center;
  return std::abs(point.x) < size.x / 2 && std::abs(point.y) < size.y / 2 * heightFactor;
}

bool BoxCollider::Overlaps(const BoxCollider& other) const {
  const Corners own = CornersOf(*this), others = CornersOf(other);
  return !IsApart(own, others) && !IsApart(others, own);
}

void BoxCollider::NoticeOthers() {
  const auto hasCalls = [](const auto& event) { return event.HasListeners() || !event.Authored().empty(); };
  // Spares the comparison with all others. `touching_` isn't kept up meanwhile, so a later
  // listener hears of the changes since it last was.
  if (!hasCalls(onEnter) && !hasCalls(onExit)) return;

  // First all that is known, then the calls: they may end anything, this one included.
  std::vector<Ref<BoxCollider>> left, entered;
  std::erase_if(touching_, [&](const Ref<BoxCollider>& other) {
    if (other && other->IsActive() && Overlaps(*other)) return false;
    left.push_back(other);
    return true;
  });
  for (const Ref<BoxCollider>& other : active.All())
    if (other != this && Overlaps(*other) && std::ranges::find(touching_, other) == touching_.end())
      entered.push_back(other);
  touching_.insert(touching_.end(), entered.begin(), entered.end());

  // `self` turns empty if a listener destroys this collider, and its events must not be touched
  // then. The two lists are locals and outlast it.
  const Ref<BoxCollider> self = this;
  for (const auto& other : left)
    if (self && other) onExit.Invoke(other);
  for (const auto& other : entered)
    if (self && other) onEnter.Invoke(other);
}

std::vector<BoxCollider*> BoxCollider::AllAt(Vec2 world) {
  std::vector<std::pair<int, BoxCollider*>> hits;
  for (const Ref<BoxCollider>& collider : active.All())
    if (collider->Contains(world)) hits.emplace_back(DrawnAt(*collider->Object()), collider.Get());
  // Compares only the place in the drawing order; equals, such as all that aren't seen, keep the
  // order of the active list.
  std::ranges::stable_sort(hits, std::greater(), &std::pair<int, BoxCollider*>::first);
  std::vector<BoxCollider*> colliders;
  for (const auto& [drawnAt, collider] : hits) colliders.push_back(collider);
  return colliders;
}

BoxCollider* BoxCollider::TopAt(Vec2 world) {
  const auto hits = AllAt(world);
  return hits.empty() ? nullptr : hits.front();
}
