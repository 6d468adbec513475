/*
 * Checks how UI rectangles adapt: a canvas with its safe area to the simulated screen, and a bar
 * to the OtherPlace components that are in use. Screen changes are given a few frames to arrive,
 * while Use() has to move the bar at once.
 */
#include "engine/assets/Resources.h"
#include "engine/platform/Window.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "game/foundation/widgets/OtherPlace.h"
#include "tests/game/GameTest.h"

using CanvasAdaptersTest = GameTest;

TEST_F(CanvasAdaptersTest, FollowTheScreen) {
  SceneObject* canvas = Instantiate(MakeTemplate(Resources::Library(), R"({
    "name": "Menu", "Canvas": {}, "CanvasHelper": {}, "CanvasScaleMatchModifier": { "ReferenceResolution": [1080, 1920] },
    "children": [{ "name": "SafeArea", "UiRect": { "sizeDelta": [0, 0] } }] })",
                                                 "test"));
  const auto& safe = UiRect::Of(*canvas->Find("SafeArea"));
  // The safe part reaches from 100 to 100 + 2200 = 2300 of 2400 pixels, hence the anchors 0.0417
  // and 0.9583. At 1080:2400 the screen is narrower than the reference 1080:1920, so the width
  // decides and `match` is 0.
  Screen::Simulate(1080, 2400, {0, 100, 1080, 2200});
  Step(2);
  EXPECT_NEAR(safe.AnchorMin().y, 0.0417f, 0.0001f);
  EXPECT_NEAR(safe.AnchorMax().y, 0.9583f, 0.0001f);
  EXPECT_EQ(safe.AnchorMax().x, 1);
  EXPECT_EQ(canvas->Get<Canvas>()->match, 0);
  Screen::Simulate(1536, 2048);
  Step(2);
  EXPECT_EQ(safe.AnchorMin(), (Vec2{0, 0}));
  EXPECT_EQ(canvas->Get<Canvas>()->match, 1);  // a tablet's sides are wide enough

  canvas->SetActive(false);
  // The canvas is inactive while the screen changes, so it has to catch up in SetActive itself; no
  // frame passes before the check.
  Screen::Simulate(1080, 2400);
  Step(2);
  canvas->SetActive(true);
  EXPECT_EQ(canvas->Get<Canvas>()->match, 0) << "its first picture has the wrong size";
}

TEST_F(CanvasAdaptersTest, TheFirstOfTheOtherPlacesThatIsInUseCounts) {
  SceneObject* bar = SceneObject::Make("Bar", SceneObject::Make("Screen"));
  UiRect::Of(*bar->Parent()).SetSizeDelta({100, 100});
  UiRect::Of(*bar).SetSizeDelta({10, 1});
  auto *wide = bar->Add<LowRowPlace>(), *low = bar->Add<LowRowPlace>();
  wide->anchoredPosition = {1, 0};
  low->anchoredPosition = {2, 0};
  wide->sizeDelta = low->sizeDelta = {10, 1};
  const struct {
    OtherPlace* place;
    bool used;
    // `wide` was added first and wins while both are in use, whichever was switched on last; with
    // neither, the bar returns to x = 0.
    float x;
  } steps[] = {{low, true, 2}, {wide, true, 1},  {low, false, 1},
               {low, true, 1}, {wide, false, 2}, {low, false, 0}};
  for (const auto& [place, used, x] : steps) {
    place->Use(used);
    EXPECT_EQ(UiRect::Of(*bar).AnchoredPosition().x, x);
  }

  SceneObject* larger = SceneObject::Make("Larger", bar->Parent());
  UiRect::Of(*larger).SetSizeDelta({20, 3});
  // The copy brings the position 2 along, yet using it leaves Larger at its own 20 by 3 instead of
  // the bar's 10 by 1.
  low->CopyTo(*larger);
  larger->Get<LowRowPlace>()->Use(true);
  EXPECT_EQ(UiRect::Of(*larger).AnchoredPosition().x, 2);
  EXPECT_EQ(UiRect::Of(*larger).Size(), Vec2(20, 3));
}
