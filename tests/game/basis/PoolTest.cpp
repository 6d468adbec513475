/*
 * Follows objects through a Pool as they move between freeItems and usedItems. Get takes the one
 * that was released first and, unless told not to, makes another when none is free. Further tests
 * cover filling over several frames, taking everything back and releasing after a delay.
 */
#include "game/basis/Pool.h"

#include "engine/core/Tween.h"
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
  // b was released before a and comes first. With false the pool doesn't grow, so once a is
  // destroyed there is nothing left to give.
  EXPECT_EQ(pool->Get(false), b);
  DestroyNow(a);
  EXPECT_FALSE(pool->Get(false));
}

TEST_F(PoolTest, IsFilledAheadOneAFrame) {
  const auto pool = Pool::Make();
  SceneObject* parent = SceneObject::Make("parent");
  SceneObject* note = SceneObject::Make("note");
  note->Add<PoolItem>();
  auto* host = SceneObject::Make("host")->Add<PoolItem>();
  host->StartRoutine(pool->Prewarm(note, parent, 3));
  // The first copy is made at once and the others follow frame by frame.
  EXPECT_EQ(pool->freeItems.size(), 1u);
  Step(5);
  EXPECT_EQ(pool->freeItems.size(), 3u);
  EXPECT_EQ(pool->Get()->Get<PoolItem>()->pool.lock(), pool);
  // The number is a goal and not an addition: two are still free after the Get, so none is made.
  host->StartRoutine(pool->Prewarm(note, parent, 2));
  Step(5);
  EXPECT_EQ(pool->freeItems.size(), 2u);
}

TEST_F(PoolTest, TakesAllBackButTheDestroyed) {
  // Gives itself back when it is switched off.
  class Note : public PoolItem {
   public:
    // Runs while ReleaseAll switches objects off, so Release is entered again from inside it. Each
    // object must still end up in the free list once.
    void Disable() override {
      if (const auto home = pool.lock()) home->Release(Object());
    }
  };
  const auto pool = Pool::Make();
  SceneObject* note = SceneObject::Make("note");
  note->Add<Note>();
  pool->AddNew(note, SceneObject::Make("parent"));
  std::vector<SceneObject*> out = {pool->Get(), pool->Get(), pool->Get()};
  DestroyNow(out[1]);
  pool->ReleaseAll();
  EXPECT_TRUE(pool->usedItems.empty());
  EXPECT_FALSE(out[0]->IsActive());
  EXPECT_EQ(pool->Get(false), out[0]);
  EXPECT_EQ(pool->Get(false), out[2]);
  EXPECT_FALSE(pool->Get(false));
}

TEST_F(PoolTest, ReleasesLater) {
  const auto pool = Pool::Make();
  pool->AddNew(SceneObject::Make("note"), SceneObject::Make("parent"));
  SceneObject* note = pool->Get();
  pool->ReleaseAfter(note, 0.5f);
  Tweens::Kill(note->Self());  // whatever else becomes of its movements
  // After 0.4 seconds the note is still in use; after 0.8 the delay of 0.5 is over. Killing the
  // note's tweens must not cancel the release.
  Step(2, 0.2f);
  EXPECT_EQ(pool->usedItems.size(), 1u);
  Step(2, 0.2f);
  EXPECT_EQ(pool->freeItems.size(), 1u);
}
