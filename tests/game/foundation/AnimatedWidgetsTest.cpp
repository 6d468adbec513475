/*
 * Checks widgets that change over time: panels that slide in or fade, numbers that run to a target
 * and texts that appear with a beat. The tests set a widget up, switch its object on or call a
 * method of it, then advance the game by frames, 60 to a second, and compare position, colour or
 * text on the way. The order matters, since switching the object on is what starts an entrance.
 */
#include "engine/assets/Asset.h"
#include "engine/core/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/widgets/NumberRunning.h"
#include "game/foundation/widgets/OtherPlace.h"
#include "game/foundation/widgets/SetUITextFromFile.h"
#include "game/foundation/widgets/ShowAnimation.h"
#include "tests/game/GameTest.h"

namespace {

using AnimatedWidgetsTest = GameTest;

TEST_F(AnimatedWidgetsTest, ElementsComeInEachTimeInAPausedGameToo) {
  Time::scale = 0;
  SceneObject* object = SceneObject::Make("Panel");
  UiRect& rect = UiRect::Of(*object);
  rect.SetAnchoredPosition({40, 100});
  // Off during the set-up, so that the entrance starts with these settings.
  object->SetActive(false);
  auto* animation = object->Add<ShowAnimation>();
  animation->showAnimType = ShowAnimType::MOVE_FROM_BOTTOM;
  animation->delayTime = 0.1f;
  object->SetActive(true);
  // The slide starts 3000 below the place of rest: 100 - 3000.
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, -2900}));
  Step(20);
  EXPECT_GT(rect.AnchoredPosition().y, -2900);
  object->SetActive(false);  // half-way
  Step(30);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, -2900}));
  object->SetActive(true);
  Step(40);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, 100}));
  auto* other = object->Add<LowRowPlace>();
  other->anchoredPosition = {40, 300};
  object->SetActive(false);
  // Changed while the object is off, the place is where the next entrance ends. At rest the object
  // moves there at once, and during an entrance the movement is led to the new place.
  other->Use(true);
  object->SetActive(true);
  Step(40);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, 300}));
  other->Use(false);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, 100})) << "it has stayed where it comes from";
  object->SetActive(false);
  object->SetActive(true);
  Step(20);
  other->Use(true);  // half-way
  Step(40);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, 300}));
  other->Use(false);
  animation->HideAnimation();
  Step(40);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{40, -2900}));
}

TEST_F(AnimatedWidgetsTest, FadingNeedsAPictureAndLeavesItWhole) {
  SceneObject* object = SceneObject::Make("Panel");
  object->Add<ShowAnimation>()->showAnimType = ShowAnimType::FADE;
  object->Get<ShowAnimation>()->HideAnimation();
  Step(40);
  EXPECT_FALSE(object->Get<Image>());
  auto* image = object->Add<Image>();
  object->Get<ShowAnimation>()->HideAnimation();
  Step(40);
  EXPECT_EQ(image->color.a, 0);
  object->SetActive(false);
  object->SetActive(true);
  // No frame has passed: switching on restores full alpha at once, so a picture that was faded out
  // does not stay invisible.
  EXPECT_EQ(image->color.a, 1);
}

TEST_F(AnimatedWidgetsTest, NumbersRunToTheirTargetAndSaySoOnce) {
  SceneObject* object = SceneObject::Make("Coins");
  auto* text = object->Add<Text>();
  auto* number = object->Add<NumberRunning>();
  number->prefix = "+";
  number->isDotFormat = true;
  int ends = 0;
  // Counts the frames of a run, with a limit so that an endless run fails instead of hanging. The
  // three extra frames would reveal a second call of the callback.
  const auto frames = [&](double from, double to) {
    ends = 0;
    number->startRun(from, to, 2, [&] { ++ends; });
    int count = 0;
    for (; number->IsRunning() && count < 1000; ++count) Step();
    Step(3);
    EXPECT_EQ(ends, 1);
    return count;
  };
  // A run with no distance takes no frame, yet it writes its text and calls back.
  EXPECT_EQ(frames(0, 0), 0);
  EXPECT_EQ(text->text, "+0");
  EXPECT_NEAR(frames(0, 1000), 120, 1);
  EXPECT_EQ(text->text, "+1,000");
  EXPECT_NEAR(frames(1000, 0), 120, 1);
  number->isSlowDownAtEnd = true;
  number->slowDownRange = 100;  // these take two seconds of their own
  // About 120 frames go to the last 100, which leaves 100 frames for the 900 before them.
  EXPECT_NEAR(frames(0, 1000), 220, 3);
  EXPECT_NEAR(frames(1000, 0), 220, 3);
  EXPECT_EQ(text->text, "+0");
}

TEST_F(AnimatedWidgetsTest, TextsComeLineByLineInTimeWithABeat) {
  auto* script = new TextAsset;
  script->text = "the crab--sang\n--all night";
  SceneObject* object = SceneObject::Make("Intro");
  object->SetActive(false);
  auto* text = object->Add<Text>();
  auto* intro = object->Add<SetUITextFromFile>();
  intro->uiText = text;
  intro->textFile = script;
  intro->bpm = 60;
  object->SetActive(true);
  // At 60 bpm a beat is 60 frames, so frames 170 and 200 lie on either side of the third beat, at
  // 180.
  Step(170);
  EXPECT_EQ(text->text, "\nTHE CRAB");
  Step(30);
  EXPECT_EQ(text->text, "\nTHE CRAB\nSANG");
  // A click does not wait for the beat: it replaces the text with the whole next line, and after
  // the last line it switches the object off.
  intro->OnClick();
  EXPECT_EQ(text->text, "\nALL NIGHT");
  intro->OnClick();
  EXPECT_FALSE(object->IsActive());
}

}  // namespace
