/*
 * Runs tweens and sequences on a scene object and compares positions, values and callback counts
 * after a known stretch of frames. A tween is set up by a chain of calls and then carried on by
 * Step, or finished early by Kill, Complete or the loss of its target. The callbacks count into
 * locals of the test, which tells an end that was reached from one that was cut off. The helpers
 * for easing and for typing out text are called directly, without frames.
 */
#include "engine/core/Tween.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

class TweenTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    object = SceneObject::Make("object");
  }
  float Y() const { return object->LocalPosition().y; }
  Ref<SceneObject> object;
};

TEST_F(TweenTest, EveryEaseGoesFromZeroToOne) {
  for (const auto& [name, number] : NamesOf(Ease{}).All()) {
    EXPECT_NEAR(Eased(Ease(number), 0), 0, 2e-3) << name;
    EXPECT_NEAR(Eased(Ease(number), 1), 1, 2e-3) << name;
    EXPECT_EQ(EaseFrom(name), Ease(number));
  }
  // Names match in any mix of upper and lower case, a number in the text picks the ease by its
  // value, and an unknown name falls back to Linear.
  EXPECT_EQ(EaseFrom("outbACK"), Ease::OutBack);
  EXPECT_EQ(EaseFrom("5"), Ease::OutQuad);
  EXPECT_EQ(EaseFrom("wobble"), Ease::Linear);
}

TEST_F(TweenTest, OneWithoutLengthIsDoneInsideTheCall) {
  bool done = false;
  Tweens::LocalMoveY(object.Get(), 4, 0).OnDone([&] { done = true; });
  EXPECT_EQ(Y(), 4);
  EXPECT_TRUE(done);
}

TEST_F(TweenTest, MovesOneAxisAndEndsExactly) {
  Tweens::LocalMoveY(object.Get(), 3, 0.25f).Delay(0.1f);
  // Set during the delay: the x of 7 has to survive, since the tween writes y alone.
  object->SetLocalPosition({7, 1, 0});
  Step(40);
  EXPECT_EQ(object->LocalPosition(), Vec3(7, 3, 0));
}

TEST_F(TweenTest, CanBeKilledOrFinishedByTargetAndId) {
  int ends = 0;
  const auto start = [&](const char* id) {
    Tweens::LocalMoveY(object.Get(), 5, 1).Id(id).OnDone([&] { ++ends; });
  };
  start("kept");
  Step(10);
  const float there = Y();
  // Kill leaves the object where it is and calls no OnDone, while Complete jumps to the end value
  // and does call it. That is why ends is 1 after both.
  EXPECT_EQ(Tweens::Kill("kept"), 1);
  Step(10);
  EXPECT_EQ(Y(), there);
  start("finished");
  EXPECT_TRUE(Tweens::IsTweening(object));
  EXPECT_EQ(Tweens::Complete(object), 1);
  EXPECT_EQ(Y(), 5);
  EXPECT_EQ(ends, 1);
}

TEST_F(TweenTest, EndsSilentlyWithItsTarget) {
  int ends = 0;
  Tweens::LocalMoveY(object.Get(), 5, 0.1f).OnDone([&] { ++ends; });
  DestroyNow(object.Get());
  Step(20);
  EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, StandsStillInThePauseUnlessOnRealTime) {
  float real = 0;
  Tweens::LocalMoveY(object.Get(), 5, 1);
  Tweens::Value({}, 0, 1, 0.1f, [&](float v) { real = v; }).RealTime();
  Time::scale = 0;
  Step(30);
  EXPECT_EQ(Y(), 0);
  EXPECT_EQ(real, 1);
}

TEST_F(TweenTest, ASequenceRepeatsFromItsFirstValues) {
  std::string told;
  Sequence()
      .Append(Tweens::LocalMoveY(object.Get(), 2, 0.1f).Ease(Ease::Linear))
      .Join(Tweens::LocalMoveX(object.Get(), 9, 0.05f))
      .Call([&] { told += std::to_string(int(Y())); })
      .Interval(0.1f)
      .Append(Tweens::LocalMoveY(object.Get(), 5, 0.1f))
      .Repeat(2)
      .OnDone([&] { told += "."; });
  // A turn lasts 0.1 + 0.1 + 0.1 = 0.3 seconds, since the joined move runs beside the first. After
  // 0.35 seconds the second turn has begun and y is on its way from 0 to 2 again.
  Step(7, 0.05f);
  EXPECT_LT(Y(), 5);
  Step(10, 0.05f);
  EXPECT_EQ(told, "22.");
  EXPECT_EQ(object->LocalPosition(), Vec3(9, 5, 0));
}

TEST_F(TweenTest, WhatRepeatsInASequenceDoesSoInEachOfItsTurns) {
  int turns = 0, ends = 0;
  Sequence()
      .Interval(0.1f)
      .Append(Tweens::LocalMoveY(object.Get(), 2, 0.1f)
                  .ThereAndBack()
                  .Repeat(10)
                  .OnTurn([&] { EXPECT_EQ(Y(), turns++ % 2 ? 0 : 2); })
                  .OnDone([&] { ++ends; }))
      .Repeat(3);
  // Ten inner turns of 0.1 seconds and the interval make 1.1 seconds, three times that is 3.3, and
  // 70 steps cover 3.5. Turns with an even count end at 2, the others back at 0.
  Step(70, 0.05f);
  EXPECT_EQ(turns, 30);
  EXPECT_EQ(ends, 3);
}

TEST_F(TweenTest, WhoeverKillsASequenceInATurnHearsNoEnd) {
  int turns = 0, ends = 0;
  Sequence()
      .Append(Tweens::Delayed({}, 0.1f, [&] { ++ends; }).ThereAndBack().Repeat(2).OnTurn([&] {
        // The second turn is also the last, so the end would come next. The sequence is killed
        // from inside its own callback and must not report it.
        if (++turns == 2) Tweens::Kill("killed");
      }))
      .Id("killed");
  Step(20);
  EXPECT_EQ(turns, 2);
  EXPECT_EQ(ends, 0);
}

TEST_F(TweenTest, ASequenceOutlivesSomeOfItsTargets) {
  SceneObject* other = SceneObject::Make("other");
  std::string told;
  for (const bool isShared : {true, false}) {
    Sequence sequence;
    sequence.Append(Tweens::Scale(other, 2, 0.1f).Repeat(2)).Append(Tweens::LocalMoveY(other, 2, 0.1f));
    if (isShared) sequence.Join(Tweens::LocalMoveY(object.Get(), 2, 0.1f));
    // The sequence plays on after this variable has gone, so isShared is captured by value: a
    // reference to it would dangle.
    sequence.OnDone([&told, isShared] { told += isShared ? "shared " : "alone "; });
  }
  Step(2, 0.05f);
  // Falls into the first scaling. The sequence that also moves object goes on to its end, the one
  // with no other target stops without a word.
  DestroyNow(other);
  Step(10, 0.05f);
  EXPECT_EQ(Y(), 2);
  EXPECT_EQ(told, "shared ");
}

TEST_F(TweenTest, AnEndlessOneOfNoLengthTurnsOnceAFrame) {
  int turns = 0;
  for (const float seconds : {0.f, 1e-30f})
    Tweens::LocalMoveY(object.Get(), 2, seconds).Repeat(-1).OnTurn([&] { ++turns; });
  // Forgets turns made inside the calls above. Then two tweens over three frames give 6, although
  // a frame holds a vast number of lengths of 1e-30.
  turns = 0;
  Step(3);
  EXPECT_EQ(turns, 6);
}

TEST_F(TweenTest, ShakesAndPunchesEndWhereTheyBegan) {
  object->SetLocalPosition({1, 2, 3});
  Tweens::ShakePosition(object.Get(), 0.3f, {1, 1, 0});
  Tweens::PunchScale(object.Get(), {0.5f, 0.5f, 0}, 0.3f);
  float farthest = 0;
  for (int i = 0; i < 30; ++i) {
    Step();
    farthest = std::max(farthest, (object->LocalPosition() - Vec3(1, 2, 3)).Length());
  }
  EXPECT_GT(farthest, 0.1f);
  EXPECT_NEAR((object->LocalPosition() - Vec3(1, 2, 3)).Length(), 0, 1e-5);
  EXPECT_NEAR(object->LocalScale().x, 1, 1e-5);
}

TEST_F(TweenTest, OneThatBeginsAtNoNumberIsOverAtOnce) {
  for (const float start : {NAN, -INFINITY}) {
    Sequence().Interval(start).Append(Tweens::ShakeRotation(object.Get(), 1, {0, 0, 70}));
    Step(2);
    // Had the broken start time reached the rotation, this would fail, because NaN equals nothing.
    EXPECT_EQ(object->Rotation(), 0);
  }
}

TEST_F(TweenTest, TypingNeverShowsHalfATag) {
  const std::string text = "a<color=#ff0000>bé</color> 1<2";
  const std::pair<int, const char*> cases[] = {{0, ""},
                                               {1, "a<color=#ff0000></color>"},
                                               {2, "a<color=#ff0000>b</color>"},
                                               {5, "a<color=#ff0000>bé</color> 1"}};
  // A tag that has been opened is closed again even when no letter stands in it yet. The é is one
  // letter of two bytes, and the lone < counts as a letter, which makes seven in all.
  for (auto [letters, shown] : cases) EXPECT_EQ(Tweens::TypedPart(text, letters), shown);
  EXPECT_EQ(Tweens::LetterCount(text), 7);
  EXPECT_EQ(Tweens::TypedPart(text, 7), text);
}

}  // namespace
