#pragma once
// An area of its object that can be touched, and that notices other such areas.

#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class BoxCollider : public Component {
 public:
  Vec2 center;
  Vec2 size{1, 1};

  // Another collider begins or ceases to overlap this one; one that is switched off ceases too. Told at the
  // fixed step, and only to those who listen.
  Event<Ref<BoxCollider>> onEnter, onExit;

  // The upright rectangle around it.
  Rect WorldBounds() const;
  // Strict, and turned with the object. `heightFactor` stretches the box about its centre.
  bool Contains(Vec2 world, float heightFactor = 1) const;
  // Touching edges are no overlap.
  bool Overlaps(const BoxCollider& other) const;

  // Active ones at a point of the world: what is drawn on top comes first.
  static std::vector<BoxCollider*> AllAt(Vec2 world);
  static BoxCollider* TopAt(Vec2 world);

  // Tells of who came and went since it was last called, which is at every fixed step.
  void NoticeOthers();

  void Enable() override;
  void Disable() override;

  FIELDS(center, size, onEnter, onExit)

 private:
  std::vector<Ref<BoxCollider>> touching_;  // now, of those it was told about
};
