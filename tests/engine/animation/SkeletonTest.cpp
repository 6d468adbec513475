/*
 * Checks that SkeletonRenderer places its pictures by the bones, follows an Animator on the same
 * object, and survives being copied. All is read from WorldBounds, so nothing has to be drawn.
 */
#include "engine/animation/Skeleton.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

using SkeletonTest = EngineTest;

void ExpectNear(const Rect& rect, const Rect& wanted) {
  EXPECT_NEAR(rect.x, wanted.x, 1e-4);
  EXPECT_NEAR(rect.y, wanted.y, 1e-4);
  EXPECT_NEAR(rect.width, wanted.width, 1e-4);
  EXPECT_NEAR(rect.height, wanted.height, 1e-4);
}

TEST_F(SkeletonTest, ClipsMoveItsBonesAndThePicturesOnThem) {
  SceneObject* singer = SceneObject::Make("singer");
  // Off until the skeleton is set, so that both components are complete when the object becomes
  // active.
  singer->SetActive(false);
  auto* animator = singer->Add<Animator>();
  auto* skeleton = singer->Add<SkeletonRenderer>();
  skeleton->skeleton = Resources::Load<Skeleton>("Singer/Bones");
  singer->SetActive(true);
  // Stars of one unit, around (0, 1) and (2, 2).
  ExpectNear(skeleton->WorldBounds(), {-0.5f, 0.5f, 3, 2});

  animator->controller = Resources::Load<AnimationGraph>("Singer/Singer");
  animator->Freeze("Idle", 0.5f);  // one unit up
  Step();
  ExpectNear(skeleton->WorldBounds(), {-0.5f, 1.5f, 3, 2});

  SceneObject* copy = Instantiate(singer);
  // The test adds no child itself; the one here comes with the skeleton. A copy that made its own
  // beside the copied one would have two.
  EXPECT_EQ(copy->Children().size(), 1u);
  ExpectNear(copy->Get<SkeletonRenderer>()->WorldBounds(), {-0.5f, 1.5f, 3, 2});
}

}  // namespace
