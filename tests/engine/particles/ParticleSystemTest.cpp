/*
 * Counts particles after fixed steps of time and compares the bounds of whole runs. Steps of 1/16
 * s are exact in binary, so bursts and ends of life fall on known frames.
 */
#include "engine/particles/ParticleSystem.h"

#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

using ParticleSystemTest = EngineTest;

TEST_F(ParticleSystemTest, BurstsAndStreamsEnd) {
  auto* sparks = SceneObject::Make("sparks")->Add<ParticleSystem>();
  sparks->bursts = {{0, 5}, {0.5f, 3}};
  sparks->rate = 8;
  sparks->life = {0.25f, 0.25f};
  Step(1, 0.0625f);
  EXPECT_EQ(sparks->Count(), 6) << "the first burst and the first of the stream";
  // Now 9/16 s have passed and the first burst has outlived its 0.25 s. The second left 3, and the
  // stream, with 8 a second, adds one every other frame.
  Step(8, 0.0625f);
  EXPECT_EQ(sparks->Count(), 5) << "the second burst and two of the stream";
  Step(12, 0.0625f);
  EXPECT_FALSE(sparks->IsPlaying());
  EXPECT_EQ(sparks->Count(), 0);

  sparks->loop = true;
  sparks->Play();
  Step(100, 0.1f);
  EXPECT_TRUE(sparks->IsPlaying());
  sparks->Stop();
  Step(3, 0.1f);
  EXPECT_EQ(sparks->Count(), 0);
}

TEST_F(ParticleSystemTest, ARunRepeatsItselfAndFollowsTheObject) {
  const auto run = [this] {
    auto* sparks = SceneObject::Make("sparks")->Add<ParticleSystem>();
    sparks->bursts = {{0, 20}};
    sparks->speed = {1, 9};
    sparks->gravity = -5;
    Step(30);
    return sparks;
  };
  ParticleSystem* first = run();
  const Rect bounds = first->WorldBounds();
  first->Object()->SetLocalScale({1, -1, 1});
  EXPECT_FLOAT_EQ(first->WorldBounds().Top(), -bounds.y) << "mirrored";
  EXPECT_NE(run()->WorldBounds(), bounds) << "two systems do not look the same";

  // After a restart the next system is the first again, so it must repeat the first run exactly.
  Engine::Stop();
  Engine::Start(options);
  EXPECT_EQ(run()->WorldBounds(), bounds);
}

}  // namespace
