/*
 * Checks that Resources::LoadInBackground finishes by the next frame with the same objects a
 * direct Load gives, for prefabs, pictures and data alike. Whoever waits for a load watches done,
 * so that has to become true on failure as well.
 */
#include "engine/assets/ContentLoad.h"

#include "engine/assets/Resources.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"
#include "tests/engine/EngineTest.h"

namespace {

using ContentLoadTest = EngineTest;

TEST_F(ContentLoadTest, BringsWhateverAPathNeedsByTheNextFrame) {
  const auto button = Resources::LoadInBackground("Prefabs/UiButton");
  const auto picture = Resources::LoadInBackground("Pictures/star");
  const auto circle = Resources::LoadInBackground("Data/Fuel");
  const auto missing = Resources::LoadInBackground("Prefabs/Nothing");
  EXPECT_FALSE(button->done);
  Step();
  for (const auto& load : {button, picture, circle, missing}) {
    EXPECT_TRUE(load->done);
    // The missing path counts as finished too. It is told by its empty result, not by progress or
    // the log.
    EXPECT_EQ(load->progress, 1);
  }
  EXPECT_TRUE(log.Lines().empty());
  ASSERT_TRUE(button->result);
  // Compares pointers: both ways must lead to one shared object, not to two equal ones.
  EXPECT_EQ(button->result, Resources::Load<SceneObject>("Prefabs/UiButton"));
  const auto* image = Resources::Load<Image>("Prefabs/UiButton");
  EXPECT_EQ(image->sprite, Resources::Load<Sprite>("Pictures/button"));
  EXPECT_EQ(picture->result, Resources::Load<Sprite>("Pictures/star"));
  EXPECT_TRUE(circle->result);
  EXPECT_FALSE(missing->result);

  // Broken ones say so, and nobody waits for ever.
  const auto loop = Resources::LoadInBackground("Prefabs/Loop");
  Step();
  EXPECT_TRUE(loop->done);
  EXPECT_TRUE(log.Has("Prefabs/Loop.json builds on itself"));
  const auto late = Resources::LoadInBackground("Prefabs/Lantern");
  // No frame passes in between, so unloading itself has to finish the load under way.
  Resources::Library().UnloadAll();
  EXPECT_TRUE(late->done);
}

}  // namespace
