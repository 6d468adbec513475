/*
 * Compares two kinds of single instance. A Singleton is made on first use or taken from the scene,
 * and the newest placed one takes over. A SingletonBehaviour keeps the first and removes later
 * ones.
 */
#include "game/basis/Singleton.h"

#include "tests/game/GameTest.h"

namespace {

class Radio : public Singleton<Radio> {
 public:
  // Stays 0 for a radio that was placed in the scene, as OnInit runs for one made on demand.
  int inits = 0;

 protected:
  void OnInit() override { ++inits; }
};

// Asks for the radio when it ends.
class Listener : public Component {
 public:
  static inline Radio* radio;
  void Destroy() override { radio = Radio::Instance(); }
};

class Lamp : public SingletonBehaviour<Lamp> {};

using SingletonTest = GameTest;

TEST_F(SingletonTest, IsMadeOnceOnFirstUse) {
  Radio* radio = Radio::Instance();
  EXPECT_EQ(Radio::Instance(), radio);
  EXPECT_EQ(radio->inits, 1);
  EXPECT_TRUE(Scenes::IsKeptForever(radio->Object()));
  DestroyNow(radio->Object());
  EXPECT_TRUE(Radio::Instance());
}

TEST_F(SingletonTest, TakesTheOneThatStandsInTheScene) {
  SceneObject* shelf = SceneObject::Make("shelf");
  Ref<Radio> placed = shelf->Add<Radio>();
  Ref<Radio> second = SceneObject::Make("attic")->Add<Radio>();
  // With the second gone, Instance has to search the scene again and finds the first.
  DestroyNow(second->Object());  // it had taken over
  EXPECT_EQ(Radio::Instance(), placed.Get());
  EXPECT_EQ(placed->inits, 0);
  EXPECT_TRUE(Scenes::IsKeptForever(shelf));
  EXPECT_TRUE(log.Has("[Singleton] Using instance already created: shelf"));
}

TEST_F(SingletonTest, ComesNotBackWhileTheGameEnds) {
  SceneObject::Make("listener")->Add<Listener>();
  // Set to a live radio first, so that null afterwards proves Destroy ran and was given none.
  Listener::radio = Radio::Instance();
  Engine::Stop();
  EXPECT_EQ(Listener::radio, nullptr);
}

TEST_F(SingletonTest, OfPlacedOnesTheFirstStays) {
  Lamp* first = SceneObject::Make("first")->Add<Lamp>();
  Ref<Lamp> second = SceneObject::Make("second")->Add<Lamp>();
  // The surplus lamp is gone after a frame, and its Ref then reads as empty.
  Step();
  EXPECT_EQ(Lamp::Instance(), first);
  EXPECT_FALSE(second);
}

}  // namespace
