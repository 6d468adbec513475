/*
 * Checks that ClipPlayer shows a named clip's sprites in time on a plain SpriteRenderer, with no
 * Animator, and that it can be stopped and rewound.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "tests/engine/EngineTest.h"

namespace {

using ClipPlayerTest = EngineTest;

TEST_F(ClipPlayerTest, PlaysFramesByNameAndRewinds) {
  auto* renderer = SceneObject::Make("effect")->Add<SpriteRenderer>();
  auto* player = renderer->Object()->Add<ClipPlayer>();
  player->clips = {Resources::Load<AnimationClip>("Singer/Idle"),
                   Resources::Load<AnimationClip>("Singer/Press")};
  Step();
  EXPECT_FALSE(renderer->sprite) << "it waits to be told";

  player->Play("Press");
  std::string shown;
  // Reads before it steps, so the letters stand for 0, 0.1, 0.2 s and so on. The extra 0.0001 s
  // keeps rounding from leaving a frame just short of a key.
  for (int i = 0; i < 7; ++i) {
    shown += renderer->sprite->name[0];
    Step(1, 0.1001f);
  }
  EXPECT_EQ(shown, "spssspp") << "star, panel and star, then panel from 0.5 s on";
  EXPECT_FALSE(player->IsPlaying());

  player->Rewind();
  EXPECT_EQ(renderer->sprite->name, "star");
  player->Play("Press");
  player->Stop();
  // A clip still playing would show the panel at 0.15 s.
  Step(1, 0.15f);
  EXPECT_EQ(renderer->sprite->name, "star");
}

}  // namespace
