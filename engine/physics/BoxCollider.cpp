#include "engine/physics/BoxCollider.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "engine/core/Stage.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/ActiveList.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

REGISTER(BoxCollider);

namespace {

ActiveList<BoxCollider> active;

using Corners = std::array<Vec2, 4>;

Corners CornersOf(const BoxCollider& box) {
  const Vec2 half = box.size / 2;
  const Affine& world = box.Object()->ToWorld();
  return {world.Apply(box.center - half), world.Apply(box.center + Vec2{half.x, -half.y}),
          world.Apply(box.center + half), world.Apply(box.center + Vec2{-half.x, half.y})};
}

// Is there a line along an edge of `p` with all of `q` on its far side?
bool IsApart(const Corners& p, const Corners& q) {
  for (int i = 0; i < 2; ++i) {
    const Vec2 edge = p[i + 1] - p[i], normal{-edge.y, edge.x};
    const auto along = [normal](Vec2 a, Vec2 b) {
      return a.x * normal.x + a.y * normal.y < b.x * normal.x + b.y * normal.y;
    };
    const auto [pLow, pHigh] = std::minmax_element(p.begin(), p.end(), along);
    const auto [qLow, qHigh] = std::minmax_element(q.begin(), q.end(), along);
    if (!along(*pLow, *qHigh) || !along(*qLow, *pHigh)) return true;
  }
  return false;
}

// From the top of the scene down to the object, each step as the place among its siblings.
std::vector<int> PlaceInScene(const SceneObject* object) {
  std::vector<int> place;
  for (; object->Parent(); object = object->Parent()) place.push_back(object->SiblingIndex());
  const auto tops = Scenes::TopObjects();
  place.push_back(int(std::find(tops.begin(), tops.end(), object) - tops.begin()));
  std::reverse(place.begin(), place.end());
  return place;
}

}  // namespace

static OnStage step(Stage::Fixed,
                    [] { active.ForEach([](BoxCollider& collider) { collider.NoticeOthers(); }); });

void BoxCollider::Enable() { active.Add(this); }

void BoxCollider::Disable() {
  active.Remove(this);
  touching_.clear();
}

Rect BoxCollider::WorldBounds() const {
  return Object()->ToWorld().Bounds({center.x - size.x / 2, center.y - size.y / 2, size.x, size.y});
}

bool BoxCollider::Contains(Vec2 world, float heightFactor) const {
  const Affine toLocal = Object()->ToWorld().Inverse();
  if (toLocal == Affine{0, 0, 0, 0, 0, 0}) return false;  // scaled to nothing
  const Vec2 point = toLocal.Apply(world) - center;
  return std::abs(point.x) < size.x / 2 && std::abs(point.y) < size.y / 2 * heightFactor;
}

bool BoxCollider::Overlaps(const BoxCollider& other) const {
  const Corners own = CornersOf(*this), others = CornersOf(other);
  return !IsApart(own, others) && !IsApart(others, own);
}

void BoxCollider::NoticeOthers() {
  const auto hasCalls = [](const auto& event) { return event.HasListeners() || !event.Authored().empty(); };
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

  const Ref<BoxCollider> self = this;
  for (const auto& other : left)
    if (self && other) onExit.Invoke(other);
  for (const auto& other : entered)
    if (self && other) onEnter.Invoke(other);
}

std::vector<BoxCollider*> BoxCollider::AllAt(Vec2 world) {
  struct Hit {
    int order;
    std::vector<int> place;
    BoxCollider* collider;
    bool operator<(const Hit& o) const { return std::tie(order, place) < std::tie(o.order, o.place); }
  };
  std::vector<Hit> hits;
  for (const Ref<BoxCollider>& collider : active.All()) {
    if (!collider->Contains(world)) continue;
    const SceneObject* object = collider->Object();
    const auto* renderer = object->GetInChildren<Renderer>();
    hits.push_back({renderer ? renderer->sortingOrder : 0, PlaceInScene(object), collider.Get()});
  }
  std::sort(hits.rbegin(), hits.rend());
  std::vector<BoxCollider*> colliders;
  for (const Hit& hit : hits) colliders.push_back(hit.collider);
  return colliders;
}

BoxCollider* BoxCollider::TopAt(Vec2 world) {
  const auto hits = AllAt(world);
  return hits.empty() ? nullptr : hits.front();
}
