/*
 * Follows coroutines that run on scene components: how far they get at once, what wakes them, how
 * they hand over results and what ends them. A small component writes its stages into a string and
 * owns a shared pointer, so the tests read progress from the text and the freeing of a routine's
 * locals from the use count. They start a routine, move frames on with Step, then compare.
 */
#include "engine/core/Routine.h"

#include <memory>
#include <string>

#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "tests/engine/EngineTest.h"

namespace {

class Teller : public Component {
 public:
  std::string told;
  std::shared_ptr<int> held = std::make_shared<int>(1);

  Routine<> Count(int to) {
    for (int i = 1; i <= to; ++i) {
      told += std::to_string(i);
      co_await NextFrame();
    }
    told += "!";
  }
  Routine<std::string> Answer(std::string text, float seconds) {
    // Lives among the routine's locals, so the count of held is one higher while the routine waits
    // and falls back once it is destroyed.
    auto kept = held;
    co_await Seconds(seconds);
    co_return text;
  }
  Routine<> AskOther(Ref<Teller> other) { told += "[" + co_await other->Answer("yes", 1) + "]"; }
  Routine<> WaitFor(RoutineHandle<std::string> handle) { told += "(" + co_await handle + ")"; }
  Routine<> Moments() {
    co_await NextFixedStep();
    told += "f";
    co_await EndOfFrame();
    told += "e";
    // The text is "fe" here, too short to go on. The test adds two dots, which makes four
    // characters.
    co_await Until([this] { return told.size() > 3; });
    told += "u";
  }
  Routine<> Fail() {
    co_await NextFrame();
    throw std::runtime_error("spilled");
  }
};

class RoutineTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    teller = SceneObject::Make("teller")->Add<Teller>();
    other = SceneObject::Make("other")->Add<Teller>();
  }
  Ref<Teller> teller, other;
};

TEST_F(RoutineTest, RunsToItsFirstWaitAtOnceThenOnceAFrame) {
  const auto handle = teller->StartRoutine(teller->Count(3));
  EXPECT_EQ(teller->told, "1");
  Step();
  EXPECT_EQ(teller->told, "12");
  Step(2);
  EXPECT_EQ(teller->told, "123!");
  EXPECT_FALSE(handle.IsRunning());
}

TEST_F(RoutineTest, EndsWithItsHost) {
  auto handle = teller->StartRoutine(teller->Answer("late", 5));
  EXPECT_EQ(teller->held.use_count(), 2);
  teller->Object()->SetActive(false);
  EXPECT_FALSE(handle.IsRunning());
  EXPECT_EQ(teller->held.use_count(), 1) << "what it held is free";

  EXPECT_FALSE(teller->StartRoutine(teller->Count(1)).IsRunning());
  EXPECT_TRUE(log.Has("not active"));
}

TEST_F(RoutineTest, WhoeverWaitsForAStoppedOneGoesOnWithNothing) {
  teller->StartRoutine(teller->AskOther(other));
  teller->StartRoutine(teller->WaitFor(other->StartRoutine(other->Answer("no", 1))));
  Step();
  DestroyNow(other->Object());
  Step(2);
  EXPECT_EQ(teller->told, "[]()");
}

TEST_F(RoutineTest, EndsWithTheObjectWhoseFunctionItIs) {
  const auto handle = teller->StartRoutine(other->Count(100));
  const auto held = other->held;
  teller->StartRoutine(other->Answer("late", 5));
  // Three owners: the member, the copy in this test and the one kept by the waiting routine.
  // Destroying other frees two of them, although teller is the host.
  EXPECT_EQ(held.use_count(), 3);
  DestroyNow(other->Object());
  Step();
  EXPECT_FALSE(handle.IsRunning());
  EXPECT_EQ(held.use_count(), 1);
}

TEST_F(RoutineTest, GivesItsResult) {
  teller->StartRoutine(teller->AskOther(other));
  teller->StartRoutine(teller->WaitFor(other->StartRoutine(other->Answer("no", 0.5f))));
  // Two seconds in all. The answer after half a second comes before the one after a whole second,
  // so "(no)" stands first although its waiter started last.
  Step(20, 0.1f);
  EXPECT_EQ(teller->told, "(no)[yes]");
}

TEST_F(RoutineTest, WaitsForTheMomentsOfAFrame) {
  teller->StartRoutine(teller->Moments());
  Step(1, 0.021f);
  EXPECT_EQ(teller->told, "fe");
  teller->told += "..";
  Step();
  EXPECT_EQ(teller->told, "fe..u");
}

TEST_F(RoutineTest, AnErrorEndsItAndIsLogged) {
  auto handle = teller->StartRoutine(teller->Fail());
  Step(2);
  EXPECT_FALSE(handle.IsRunning());
  EXPECT_TRUE(log.Has("spilled"));
}

}  // namespace
