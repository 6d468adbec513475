/*
 * Feeds raw touches, keys and loss of focus between frames and checks what the game sees in the
 * frames after. Fed events wait until a Step takes them, and those that would hide each other,
 * such as a begin and its end, are spread over several frames. Platform ids become small finger
 * numbers, and a key bound to a place plays a finger of its own. NextFrame turns a frame's touches
 * into text, so a check covers their order and number too.
 */
#include "engine/input/Input.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

using enum TouchPhase;

class InputTest : public EngineTest {
 protected:
  // The touches of the next frame, such as "0 began at 5, 1 moved at 7": finger, phase and x.
  std::string NextFrame() {
    Step();
    // Indexed by the number of the phase, so the order must be that of TouchPhase.
    static const char* const phases[] = {"began", "moved", "stationary", "ended", "canceled"};
    std::string text;
    for (const Touch& touch : Input::Touches())
      text += (text.empty() ? "" : ", ") + std::to_string(touch.finger) + " " + phases[int(touch.phase)] +
              " at " + std::to_string(int(touch.position.x));
    return text;
  }
};

TEST_F(InputTest, TouchIsListedFromItsBeginToTheFrameOfItsEnd) {
  Input::FeedTouch(77, Began, {5, 0});
  EXPECT_EQ(NextFrame(), "0 began at 5");
  EXPECT_EQ(NextFrame(), "0 stationary at 5");
  Input::FeedTouch(77, Moved, {6, 0});
  Input::FeedTouch(77, Moved, {8, 0});
  EXPECT_EQ(NextFrame(), "0 moved at 8");
  // From 5, where the last frame saw the finger, to 8: both moves add up.
  EXPECT_EQ(Input::Touches()[0].delta, (Vec2{3, 0}));
  Input::FeedTouch(77, Ended, {9, 0});
  EXPECT_EQ(NextFrame(), "0 ended at 9");
  EXPECT_EQ(NextFrame(), "");
}

TEST_F(InputTest, NothingBetweenTwoFramesIsLost) {
  // Two quick taps.
  for (float x : {1, 2}) {
    Input::FeedTouch(Input::kMouse, Began, {x, 0});
    Input::FeedTouch(Input::kMouse, Ended, {x, 0});
  }
  // A frame takes the begin and leaves the end for the next one, so two taps fed at once last four
  // frames.
  EXPECT_EQ(NextFrame(), "0 began at 1");
  EXPECT_TRUE(Input::IsPointerDown() && Input::IsPointerHeld());
  EXPECT_EQ(NextFrame(), "0 ended at 1");
  EXPECT_TRUE(Input::IsPointerUp() && !Input::IsPointerHeld());
  EXPECT_EQ(NextFrame(), "0 began at 2");
  EXPECT_EQ(NextFrame(), "0 ended at 2");
  EXPECT_EQ(NextFrame(), "");

  for (const bool down : {true, false, true, false}) Input::FeedKey("a", down);
  for (int i = 0; i < 2; ++i) {
    Step();
    EXPECT_TRUE(Input::IsKeyDown("a") && Input::IsKeyHeld("a") && !Input::IsKeyUp("a"));
    Step();
    EXPECT_TRUE(!Input::IsKeyDown("a") && !Input::IsKeyHeld("a") && Input::IsKeyUp("a"));
  }
  Step();
  EXPECT_FALSE(Input::IsKeyUp("a"));
}

TEST_F(InputTest, ATouchTellsWhenItHappenedHoweverLateTheFrame) {
  SceneObject* lane = SceneObject::Make("Lane");
  Input::BindKeyToTouch(lane, "d", [] { return Vec2{}; });
  const auto ago = [](double since) {
    std::string text;
    for (const Touch& touch : Input::Touches())
      text += std::to_string(std::lround((since - touch.time) * 10)) + " ";
    return text;
  };
  // The last argument is the age of the event in seconds. The end has to wait for the second
  // frame, which is why input is behind after the first, yet it keeps its own time: 0.5 s before
  // the first frame, not the second.
  Input::FeedTouch(1, Began, {}, 0.9);
  Input::FeedTouch(1, Ended, {}, 0.5);
  Input::FeedKey("d", true, 0.7);
  Step(1, 1);
  const double first = Time::real;
  EXPECT_EQ(ago(first), "9 7 ");
  EXPECT_TRUE(Input::IsBehind());
  Step(1, 0.1f);
  EXPECT_EQ(ago(first), "5 7 ");
  EXPECT_FALSE(Input::IsBehind());
}

TEST_F(InputTest, FingersTakeTheLowestFreeNumberAndTheTwentyFirstIsIgnored) {
  for (int i = 0; i <= 20; ++i) Input::FeedTouch(-1000 * i, Began, {float(i), 0});
  Step();
  ASSERT_EQ(Input::Touches().size(), 20u);
  EXPECT_EQ(Input::Touches()[19].finger, 19);

  // -3000 was the fourth touch and so has finger 3. Its end gets a frame of its own, then the
  // number goes to the next touch.
  Input::FeedTouch(-3000, Ended, {});
  Step();
  Input::FeedTouch(5, Began, {});
  Step();
  EXPECT_EQ(Input::Touches().back().finger, 3);
}

TEST_F(InputTest, NothingStaysPressedWhenTheWindowLosesFocus) {
  Input::FeedTouch(1, Began, {5, 0});
  Input::FeedKey("a", true);
  Step();
  // No frame has seen these two presses yet. The loss of focus drops them, so neither a begin nor
  // a cancel of theirs is told.
  Input::FeedTouch(2, Began, {});
  Input::FeedKey("b", true);
  Input::FeedFocusLost();
  EXPECT_EQ(NextFrame(), "0 canceled at 5");
  EXPECT_TRUE(Input::IsKeyUp("a"));
  EXPECT_EQ(NextFrame(), "");
  EXPECT_FALSE(Input::IsKeyHeld("a") || Input::IsKeyHeld("b"));
  Input::FeedTouch(1, Moved, {6, 0});
  EXPECT_EQ(NextFrame(), "0 stationary at 6") << "the finger is still there, but presses nothing anew";
}

TEST_F(InputTest, KeyPlaysAFingerWhereItsOwnerWantsIt) {
  SceneObject* lane = SceneObject::Make("Lane");
  // The binding reads this variable by reference in later frames, so it must outlive the binding,
  // and changing it moves the finger without any event.
  std::optional<Vec2> place = Vec2{5, 0};
  Input::BindKeyToTouch(lane, "d", [&] { return place; });

  Input::FeedKey("d", true);
  Input::FeedTouch(Input::kMouse, Began, {1, 0});
  EXPECT_EQ(NextFrame(), "0 began at 1, 19 began at 5") << "the mouse stays finger 0";
  Input::FeedTouch(Input::kMouse, Ended, {1, 0});
  place = Vec2{6, 0};
  EXPECT_EQ(NextFrame(), "0 ended at 1, 19 moved at 6");
  place.reset();
  EXPECT_EQ(NextFrame(), "19 stationary at 6") << "it rests";
  place = Vec2{7, 0};
  EXPECT_EQ(NextFrame(), "19 moved at 7");

  Input::FeedKey("d", false);
  EXPECT_EQ(NextFrame(), "19 ended at 7");
  place.reset();
  Input::FeedKey("d", true);
  EXPECT_EQ(NextFrame(), "");
  place = Vec2{7, 0};
  EXPECT_EQ(NextFrame(), "19 stationary at 7") << "the press itself was for nobody";

  SceneObject* pad = SceneObject::Make("Pad");
  std::optional<Vec2> above = Vec2{8, 0};
  Input::BindKeyToTouch(pad, "d", [&] { return above; });
  EXPECT_EQ(NextFrame(), "19 moved at 8") << "whoever came last has it";
  above.reset();
  EXPECT_EQ(NextFrame(), "19 moved at 7") << "and gives it back";
  // Both owners go before the next frame, so the touch has nobody left and ends where it last was,
  // at 7.
  DestroyNow(pad);
  DestroyNow(lane);
  EXPECT_EQ(NextFrame(), "19 ended at 7");
}
