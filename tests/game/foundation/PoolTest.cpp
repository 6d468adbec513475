/*
 * Checks that a pool hands released objects out again, the earliest released first, and that a
 * delayed release waits for its time.
 */
#include "game/foundation/pool/Pool.h"

#include "tests/game/GameTest.h"

using PoolTest = GameTest;

TEST_F(PoolTest, ObjectsComeBackInTheOrderOfTheirRelease) {
  SceneObject* parent = SceneObject::Make("parent");
  const auto pool = Pool::Make();
  EXPECT_FALSE(pool->Get());  // it doesn't know of what
  pool->AddNew(SceneObject::Make("note"), parent);
  SceneObject* a = pool->Get();
  SceneObject* b = pool->Get();  // grows
  EXPECT_EQ(b->Parent(), parent);
  pool->Release(b, false);
  pool->Release(a, false);
  pool->Release(b, false);  // twice is once
  EXPECT_EQ(pool->freeItems.size(), 2u);
  EXPECT_EQ(pool->Get(false), b);
  // Get(false) has taken b, so a was the last free one; destroyed, it must not be handed out.
  DestroyNow(a);
  EXPECT_FALSE(pool->Get(false));
}

TEST_F(PoolTest, ReleasesLater) {
  const auto pool = Pool::Make();
  pool->AddNew(SceneObject::Make("note"), SceneObject::Make("parent"));
  pool->ReleaseAfter(pool->Get(), 0.5f);
  // That makes 0.4 s, short of the 0.5 s; the next two steps reach 0.8 s.
  Step(2, 0.2f);
  EXPECT_EQ(pool->usedItems.size(), 1u);
  Step(2, 0.2f);
  EXPECT_EQ(pool->freeItems.size(), 1u);
}
