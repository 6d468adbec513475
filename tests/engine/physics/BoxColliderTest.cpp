/*
 * Checks which points lie in a box, which box is hit first where several overlap, and who is told
 * when boxes meet or part. Points are tested against the turned box itself, not its upright
 * bounds. Meetings are found while frames run, so listeners are checked after a few steps.
 */
#include "engine/physics/BoxCollider.h"

#include "engine/graphics/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

// Draws nothing; it gives an object a place in the drawing order, which decides who is hit first.
class Plate : public Renderer {
 public:
  void Draw(Painter&, float) override {}
  Rect WorldBounds() const override { return {}; }
};

class BoxColliderTest : public EngineTest {
 protected:
  static BoxCollider* Make(const char* name, Vec2 position, Vec2 size) {
    auto* collider = SceneObject::Make(name)->Add<BoxCollider>();
    collider->Object()->SetLocalPosition(position);
    collider->size = size;
    return collider;
  }
};

TEST_F(BoxColliderTest, APointIsInsideAsTheObjectStands) {
  BoxCollider* box = Make("box", {10, 0}, {4, 2});
  box->center = {1, 0};
  EXPECT_EQ(box->WorldBounds(), (Rect{9, -1, 4, 2}));
  EXPECT_TRUE(box->Contains({12.9f, 0.9f}));
  EXPECT_FALSE(box->Contains({13, 0})) << "on the edge";
  EXPECT_FALSE(box->Contains({11, 1.2f}));
  EXPECT_TRUE(box->Contains({11, 1.2f}, 1.5f));

  // The offset of the center turns along, from (1, 0) to (0, 1). The box now spans 9 to 11 in x
  // and -1 to 3 in y.
  box->Object()->SetLocalAngles({0, 0, 90});
  EXPECT_TRUE(box->Contains({10, 2.9f}));
  EXPECT_FALSE(box->Contains({12, 0}));
  box->Object()->SetLocalAngles({0, 0, 45});
  EXPECT_FALSE(box->Contains({12.4f, -0.9f})) << "in the bounds, but beside the turned box";

  // Without a width or height the box covers no area, so even a point at the object's own position
  // is outside.
  box->Object()->SetLocalScale({0, 0, 1});
  EXPECT_FALSE(box->Contains({10, 0}));
}

TEST_F(BoxColliderTest, WhatIsDrawnOnTopIsHitFirst) {
  BoxCollider* raised = Make("raised", {}, {2, 2});
  BoxCollider* front = Make("front", {}, {2, 2});
  BoxCollider* back = Make("back", {}, {2, 2});
  BoxCollider* unseen = Make("unseen", {}, {2, 2});
  BoxCollider* aside = Make("aside", {5, 0}, {2, 2});
  for (BoxCollider* collider : {raised, front, back, aside})
    SceneObject::Make("look", collider->Object())->Add<Plate>();
  raised->GetInChildren<Plate>()->sortingOrder = 3;
  // Made after front, it would be drawn over it; as the first sibling it lies behind.
  back->Object()->SetSiblingIndex(0);
  EXPECT_EQ(BoxCollider::AllAt({0.5f, 0.5f}), (std::vector{raised, front, back, unseen}));

  raised->SetEnabled(false);
  EXPECT_EQ(BoxCollider::TopAt({0.5f, 0.5f}), front);
  EXPECT_EQ(BoxCollider::TopAt({0, 3}), nullptr);
}

TEST_F(BoxColliderTest, ListenersHearWhoComesAndGoes) {
  BoxCollider* gate = Make("gate", {}, {2, 2});
  BoxCollider* guest = Make("guest", {2, 0}, {2, 2});
  std::vector<std::string> heard;
  gate->onEnter.Add([&](Ref<BoxCollider> other) { heard.push_back("+" + other->Object()->name); });
  gate->onExit.Add([&](Ref<BoxCollider> other) { heard.push_back("-" + other->Object()->name); });
  const auto at = [&](Vec2 place) {
    guest->Object()->SetLocalPosition(place);
    heard.clear();
    Step(3, 0.02f);
    return heard;
  };
  using Heard = std::vector<std::string>;
  EXPECT_EQ(at({2, 0}), Heard{}) << "edges that touch";
  EXPECT_EQ(at({1.9f, 0}), Heard{"+guest"});
  EXPECT_EQ(at({-1, 1}), Heard{});
  EXPECT_EQ(at({-5, 1}), Heard{"-guest"});

  // The turned box reaches 1.41 along x and y, so its bounds begin at 0.49, inside the gate. But
  // its side is 1 from its center, and the gate's corner (1, 1) is 1.27 away.
  guest->Object()->SetLocalAngles({0, 0, 45});
  EXPECT_EQ(at({1.9f, 1.9f}), Heard{}) << "the bounds meet, the turned boxes do not";
  EXPECT_EQ(at({1.9f, 0}), Heard{"+guest"});
  guest->Object()->SetActive(false);
  EXPECT_EQ(at({1.9f, 0}), Heard{"-guest"});

  guest->Object()->SetActive(true);
  // Destroys the guest while listeners are being called. The earlier listener has noted the
  // arrival by then, and no exit follows. guest is gone afterwards, so this has to stay the last
  // step.
  gate->onEnter.Add([](Ref<BoxCollider> other) { DestroyNow(other->Object()); });
  EXPECT_EQ(at({0, 0}), Heard{"+guest"});
}

}  // namespace
