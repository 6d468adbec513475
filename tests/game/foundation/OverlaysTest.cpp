/*
 * Starts and ends the three loading overlays and watches them between frames. They are shared
 * instances that close with a delay, so the delicate cases are a start during a closing, a second
 * start during a wait, and leftovers from the last use. AlphaLoading goes away entirely and is
 * made anew by Instance(), which is why its presence is checked with FindAll.
 */
#include "engine/core/Time.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/overlay/SceneLoading.h"
#include "game/foundation/overlay/SceneLoadingIcon.h"
#include "tests/game/GameTest.h"

namespace {

using OverlaysTest = GameTest;

TEST_F(OverlaysTest, ThePercentageCreepsUntilTheEnd) {
  SceneLoading* loading = SceneLoading::Instance();
  loading->StartLoading();
  EXPECT_EQ(loading->loadingText->text, "0%");
  Step(30);
  const int early = std::stoi(loading->loadingText->text);
  EXPECT_GT(early, 0);
  EXPECT_LT(early, 90);
  // A second start during the wait must not throw the percentage back to 0.
  loading->StartLoading();
  EXPECT_EQ(loading->loadingText->text, std::to_string(early) + "%") << "one wait, whoever begins it";
  // However long it takes, the text stops at 99; 100 is kept for EndLoading.
  Step(1000);
  EXPECT_EQ(loading->loadingText->text, "99%");
  loading->EndLoading();
  Step();
  EXPECT_EQ(loading->loadingText->text, "100%");
  // The full percentage stays visible for a moment; 0.3 seconds later the content is gone.
  EXPECT_TRUE(loading->content->IsActive());
  Step(2, 0.15f);
  EXPECT_FALSE(loading->content->IsActive());

  // Sets a text and a skip button while nothing is loading. The start after it must drop both and
  // count again.
  loading->ShowCustomLoadingTextWithSkipButton("Loading Config", [] {});
  loading->StartLoading();
  Step(30);
  EXPECT_NE(loading->loadingText->text, "0%") << "that text was for the last time";
  EXPECT_FALSE(loading->btnSkip->IsActive());
}

TEST_F(OverlaysTest, ANewStartKeepsWhatWasAboutToGo) {
  SceneLoading::Instance()->StartLoading();
  SceneLoading::Instance()->EndLoading();
  SceneLoading::Instance()->StartLoading();
  AlphaLoading::Instance()->StartLoading(0.1f);
  AlphaLoading::Instance()->EndLoading(0.1f);
  AlphaLoading::Instance()->StartLoading(0.1f);
  SceneLoadingIcon::Instance()->StartLoading();
  SceneLoadingIcon::Instance()->EndLoading();
  SceneLoadingIcon::Instance()->StartLoading();
  // One second, longer than the closings that were begun; had a start not called its one off, that
  // overlay would be gone by now.
  Step(10, 0.1f);
  EXPECT_TRUE(SceneLoading::Instance()->content->IsActive());
  EXPECT_EQ(Scenes::FindAll<AlphaLoading>().size(), 1u);
  EXPECT_TRUE(SceneLoadingIcon::Instance()->content->IsActive());
}

TEST_F(OverlaysTest, SkippingMayLeaveTheOverlay) {
  SceneLoading* loading = SceneLoading::Instance();
  loading->StartLoading();
  int skips = 0;
  loading->ShowCustomLoadingTextWithSkipButton(
      "Loading", [&] { ++skips; }, false);
  loading->btnSkip->Get<Button>()->Click();
  Step(5, 0.1f);
  EXPECT_TRUE(loading->btnSkip->IsActive());
  loading->ShowCustomLoadingTextWithSkipButton("Loading", [&] { ++skips; });
  loading->btnSkip->Get<Button>()->Click();
  Step(5, 0.1f);
  EXPECT_FALSE(loading->btnSkip->IsActive());
  EXPECT_EQ(skips, 2);
}

TEST_F(OverlaysTest, TheDimmedScreenClearsByItself) {
  AlphaLoading::Instance()->maxTimeDestroy = 3;
  AlphaLoading::Instance()->StartLoading(0.5f);
  // After 3.2 seconds it is still there, after 3.8 it is gone: the limit of 3 and the fade of 0.5
  // end in between.
  Step(32, 0.1f);
  EXPECT_EQ(Scenes::FindAll<AlphaLoading>().size(), 1u);
  Step(6, 0.1f);
  EXPECT_TRUE(Scenes::FindAll<AlphaLoading>().empty());

  AlphaLoading::Instance()->StartLoading(0.5f);
  // With time stopped a fade would never finish, so EndLoading has to remove the screen at once.
  Time::scale = 0;
  AlphaLoading::Instance()->EndLoading(0.5f);
  EXPECT_TRUE(Scenes::FindAll<AlphaLoading>().empty());  // a paused game doesn't wait
}

TEST_F(OverlaysTest, IconsComeAndGoOneByOne) {
  SceneLoadingIcon* loading = SceneLoadingIcon::Instance();
  // An icon counts as shown once its scale is above zero, even while it is still growing.
  const auto shown = [&] {
    return std::ranges::count_if(loading->loadingImage,
                                 [](const auto& icon) { return icon->Object()->LocalScale().x > 0; });
  };
  const int all = int(loading->loadingImage.size());
  loading->StartLoading();
  Step(2, 0.05f);
  EXPECT_GT(shown(), all / 4);
  EXPECT_LT(shown(), all * 3 / 4);
  Step(5, 0.05f);
  EXPECT_EQ(shown(), all);
  // Takes away a single icon, not the overlay.
  loading->OnClick();
  Step(2, 0.05f);
  EXPECT_EQ(shown(), all - 1);
  loading->EndLoading();
  // The background waits until the icons have gone.
  EXPECT_TRUE(loading->bg->IsActive());
  Step(6, 0.05f);
  EXPECT_FALSE(loading->bg->IsActive());
}

}  // namespace
