/*
 * Plays three pictures once with ImageAnimate and notes frame by frame which one the renderer
 * shows.
 */
#include "game/foundation/widgets/ImageAnimate.h"

#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "tests/game/GameTest.h"

using ImageAnimateTest = GameTest;

TEST_F(ImageAnimateTest, PlaysOnceAndRestsOnTheLastFrame) {
  SceneObject* object = SceneObject::Make("Star");
  auto* renderer = object->Add<SpriteRenderer>();
  auto* flipbook = object->Add<ImageAnimate>();
  const auto picture = [](const char* name) { return Ref<Sprite>(Resources::Load<Sprite>(name)); };
  const std::vector frames{picture("Ui/Icons/star"), picture("Ui/Icons/heart"), picture("Ui/Icons/coin")};
  flipbook->autoPlay = flipbook->isLoop = false;
  flipbook->timeChange = 0.1f;
  flipbook->dataList.push_back({"press", frames});
  Step();
  EXPECT_FALSE(renderer->sprite);

  flipbook->Play("press");
  std::string seen;
  for (int i = 0; i < 6; ++i) {
    for (int k = 0; k < 3; ++k)
      if (renderer->sprite == frames[k]) seen += char('0' + k);
    // Slightly longer than `timeChange`, so rounding can't hold a picture back. The first shows in
    // two samples, the second in one, and the last stays: "001222".
    Step(1, 0.101f);
  }
  EXPECT_EQ(seen, "001222");
  EXPECT_FALSE(flipbook->isPlaying);
}
