/*
 * Checks which texture a sprite hands out for a given scale, and the sizes and bounds that follow
 * from its data. Drawings are rendered on demand by At, which may return an earlier texture of
 * nearly the right size. Whether it does depends on the scale, on the frames in which At was
 * called before and on the planning flag, so the order of At and Step matters in these tests.
 */
#include "engine/graphics/Sprite.h"

#include "engine/assets/Resources.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/graphics/SvgSprite.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

using SpriteTest = EngineTest;

TEST_F(SpriteTest, DrawingsAreRenderedForTheScreenAndReusedNearby) {
  auto* panel = Resources::Load<Sprite>("Pictures/panel");
  ASSERT_TRUE(panel);
  EXPECT_EQ(panel->Size(), (Vec2{60, 60}));
  EXPECT_EQ(panel->pivot, (Vec2{0, 0}));
  EXPECT_EQ(panel->border, (Rect{20, 20, 20, 20}));
  const Texture* large = panel->At(2.5f).texture;
  EXPECT_EQ(large->Width(), 150);
  // 2.4 would need 144 pixels, and the 150 there are near enough. The small texture made next does
  // not push the large one out.
  EXPECT_EQ(panel->At(2.4f).texture, large);
  EXPECT_EQ(panel->At(0.5f).texture->Width(), 30);
  EXPECT_EQ(panel->At(2.5f).texture, large);
  EXPECT_EQ(panel->At(0).texture->Width(), 1);
  EXPECT_LE(panel->At(1e9f).texture->Width(), kMaxImageSide);

  const auto* sky = Resources::Load<Sprite>("Pictures/dusk");  // data-stretch="2"
  const Texture* first = sky->At(1).texture;
  EXPECT_EQ(sky->At(1.9f).texture, first);
  EXPECT_NE(sky->At(2.1f).texture, first);
}

// Such as singers who were first seen from farther away, or in a smaller window.
TEST_F(SpriteTest, WhatStaysLargerThanItWasDrawnIsDrawnAnew) {
  const auto* sky = Resources::Load<Sprite>("Pictures/dusk");
  const auto widthAfter = [&](int frames, float scale) {
    // Asks once a frame, as something in view would, for frames of 0.05 seconds.
    for (int i = 0; i < frames; ++i, Step(1, 0.05f)) sky->At(scale);
    return sky->At(scale).texture->Width();
  };
  for (int beat = 0; beat < 5; ++beat) {
    EXPECT_EQ(widthAfter(10, 1), 540);
    // Half a second at the larger scale is too short for a new drawing, and the spells in between
    // keep the five from adding up.
    EXPECT_EQ(widthAfter(10, 1.9f), 540);
  }
  EXPECT_EQ(widthAfter(70, 0.55f), 540) << "a smaller one would be blurred when it grows again";
  // After 1.1 seconds without a break it is drawn anew, at 540 * 1.9 = 1026.
  EXPECT_EQ(widthAfter(22, 1.9f), 1026);
  EXPECT_EQ(widthAfter(1, 1), 540);
}

TEST_F(SpriteTest, WhatIsDrawnAheadIsSharpAtOnce) {
  const auto* sky = Resources::Load<Sprite>("Pictures/dusk");
  sky->At(1);  // as in a menu, before
  SvgSprite::isPlanning = true;
  sky->At(1.9f);
  // The flag is static, so left on it would reach every later sprite.
  SvgSprite::isPlanning = false;
  EXPECT_EQ(sky->At(1.9f).texture->Width(), 1026);
}

// Such as a singer who was smaller in another menu.
TEST_F(SpriteTest, WhatComesIntoViewIsSharpAtOnce) {
  const auto* sky = Resources::Load<Sprite>("Pictures/dusk");
  sky->At(1);
  // Two frames without At count as out of view, so the next call need not make do with the old
  // texture.
  Step(2);
  EXPECT_EQ(sky->At(1.9f).texture->Width(), 1026);
}

TEST_F(SpriteTest, SheetsNameTheirParts) {
  auto* right = Resources::Load<Sprite>("Pictures/sheet#right");
  ASSERT_TRUE(right);
  EXPECT_EQ(right->name, "right");
  EXPECT_EQ(right->Size(), (Vec2{8, 4}));
  EXPECT_EQ(right->At().uv, (Rect{0.5f, 0, 0.5f, 0.5f}));
  EXPECT_EQ(right->LocalRect(), (Rect{0, 0, 1, 0.5f}));
  EXPECT_FALSE(Resources::Load<Sprite>("Pictures/sheet#middle"));
}

TEST_F(SpriteTest, BoundsFollowPivotPlaceFlipAndSize) {
  auto* renderer = SceneObject::Make("Sprite")->Add<SpriteRenderer>();
  renderer->Object()->SetLocalPosition({10, 0});
  EXPECT_EQ(renderer->WorldBounds(), (Rect{10, 0, 0, 0}));
  renderer->sprite = Resources::Load<Sprite>("Pictures/sheet#right");  // 1 x 0.5 units from its lower left
  renderer->Object()->SetLocalScale(2);
  EXPECT_EQ(renderer->WorldBounds(), (Rect{10, 0, 2, 1}));
  renderer->flipX = true;
  // Flips about the pivot, here the left edge, so the bounds now run from 8 to 10.
  EXPECT_EQ(renderer->WorldBounds(), (Rect{8, 0, 2, 1}));
  renderer->shape = SpriteShape::Tiled;
  renderer->size = {3, 3};
  // Size replaces the sprite's own measure: 3 * 2 = 6 units, still flipped, so from 4 to 10.
  EXPECT_EQ(renderer->WorldBounds(), (Rect{4, 0, 6, 6}));
}

}  // namespace
