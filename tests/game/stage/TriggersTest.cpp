/*
 * Tests what sets off a stage's triggers: the time, beats and steps, named events, who stands in
 * the mixer, the difficulty and keys. The fixture creates the managers before any trigger, since
 * triggers are run through them. Most tests hang counters on a trigger, move the still clock or
 * call a manager, and read how often the counters fired since they last looked.
 */
#include "engine/input/Input.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/singers/Character.h"
#include "game/stage/triggers/BeatTrigger.h"
#include "game/stage/triggers/ButtonTrigger.h"
#include "game/stage/triggers/CharacterLoopTrigger.h"
#include "game/stage/triggers/EventTrigger.h"
#include "game/stage/triggers/SettingTriggers.h"
#include "game/stage/triggers/TimeMusicTrigger.h"
#include "game/stage/triggers/TriggerManagers.h"
#include "tests/game/stage/StageTest.h"

namespace {

class Counter : public DoTrigger {
 public:
  int count = 0;
  void Trigger() override { ++count; }
};

class TriggersTest : public StageTest {
 protected:
  void SetUp() override {
    StageTest::SetUp();
    SceneObject* managers = SceneObject::Make("Managers");
    managers->Add<BeatTriggerManager>();
    managers->Add<TimeMusicTriggerManager>();
    managers->Add<EventTriggerManager>();
    managers->Add<CharacterLoopTriggerManager>();
    // The loop variable is a reference to the pointer, so this fills the array itself.
    for (Counter*& counter : counters) counter = SceneObject::Make("Counter")->Add<Counter>();
  }

  template <class T>
  T* Make() {
    return SceneObject::Make("Trigger")->Add<T>();
  }
  // Reads and resets in one go, so that each check sees just what fired since the one before.
  // Calling it twice in a row gives 0 the second time.
  int Taken() {
    int sum = 0;
    for (Counter* counter : counters) sum += std::exchange(counter->count, 0);
    return sum;
  }
  void At(float time) {
    clock->time = time;
    Step();
  }

  Counter* counters[5];
};

}  // namespace

TEST_F(TriggersTest, ATimeCountsOnce) {
  auto* trigger = Make<TimeMusicTrigger>();
  trigger->timeTrigger = 12;
  // An empty entry in the list is skipped, and the one after it still fires.
  trigger->listTrigger = {counters[0], nullptr, counters[1]};
  // The trigger waits until its time has passed; reaching exactly 12 is not enough.
  At(12);
  EXPECT_EQ(Taken(), 0);
  At(12.01f);
  EXPECT_EQ(Taken(), 2);
  // It has fired already, so a later time doesn't repeat it. A time before 12, as the 5 below,
  // makes it ready again.
  trigger->DebugCheckAndTrigger(20);
  EXPECT_EQ(Taken(), 0);
  trigger->DebugCheckAndTrigger(5);  // back before it
  At(13);
  EXPECT_EQ(Taken(), 2);

  trigger->DebugCheckAndTrigger(5);
  trigger->Object()->SetActive(false);
  // The time passes while the trigger is off, so nothing fires. It stays ready and catches up at
  // the first step after its return.
  At(14);
  EXPECT_EQ(Taken(), 0);
  trigger->Object()->SetActive(true);
  At(15);
  EXPECT_EQ(Taken(), 2);
}

TEST_F(TriggersTest, SomeOfThemAtRandom) {
  // Pairs of the number asked for and the number that fires: two of five, no more than there are
  // for 9, and all of them for 0.
  for (const auto& [wanted, set] : {std::pair(2, 2), {9, 5}, {0, 5}}) {
    auto* trigger = Make<TimeMusicTrigger>();
    trigger->listTrigger.assign(counters, counters + 5);
    trigger->numTriggerRandom = wanted;
    trigger->CheckAndTrigger(1);
    // No counter may be picked twice, which the sum alone would not reveal.
    for (const Counter* counter : counters) EXPECT_LE(counter->count, 1);
    EXPECT_EQ(Taken(), set) << wanted;
  }
}

TEST_F(TriggersTest, BeatsAndStepsByTheirPeriod) {
  auto* trigger = Make<BeatTrigger>();
  trigger->numBeat = 4;
  trigger->numBeatOffset = 2;
  trigger->OnBeatTrigger = {counters[0]};
  // A period of 0 must neither divide nor fire. If it fired, the second counter would spoil the
  // sums below.
  trigger->numStep = 0;  // never
  trigger->OnStepTrigger = {counters[1]};
  std::string beats;
  for (int beat = 0; beat < 12; ++beat) {
    clock->currentBeat = clock->currentStep = beat;
    // Each beat lasts for three steps but may count just once. The period is 4 with an offset of
    // 2, hence 2, 6 and 10.
    Step(3);
    if (Taken() == 1) beats += std::to_string(beat) + " ";
  }
  EXPECT_EQ(beats, "2 6 10 ");
}

TEST_F(TriggersTest, EventsByTheirName) {
  auto* trigger = Make<EventTrigger>();
  trigger->eventName = "storm";
  int storms = 0;
  // Whoever leaves meanwhile is not asked any more.
  auto* next = Make<EventTrigger>();
  next->eventName = "storm";
  // Switches off the second listener while the event is still being handed out. Had it been asked
  // all the same, the sum would be 101 and not 1.
  trigger->OnTrigger.Add([&] { ++storms, next->Object()->SetActive(false); });
  next->OnTrigger.Add([&] { storms += 100; });
  // Names are compared with their case, so this reaches nobody.
  trigger->SendEvent("Storm");
  EXPECT_EQ(storms, 0);
  trigger->SendEvent("storm");
  EXPECT_EQ(storms, 1);
}

TEST_F(TriggersTest, WhoStandsInTheMixer) {
  const auto singer = [](const char* name, const char* tag) {
    auto* one = SceneObject::Make(name)->Add<Character>();
    one->tags = {tag};
    return Ref<Character>(one);
  };
  const auto bass = singer("Bass", "low"), flute = singer("Flute", "high");
  auto* trigger = Make<CharacterLoopTrigger>();
  int count = 0;
  trigger->OnTrigger.Add([&] { ++count; });
  // Starts the count anew, hands the cast and their places to the manager, and returns how often
  // the trigger fired for this one call.
  const auto set = [&](std::vector<Ref<Character>> cast, std::vector<int> places, bool isAdd) {
    count = 0;
    CharacterLoopTriggerManager::instance->SetLoopCharacters(std::move(cast), std::move(places), isAdd);
    return count;
  };
  // All the names have to be present, so the bass alone is not enough. The objects' names count
  // here, as the singers' own tags are "low" and "high".
  trigger->tags = {"Bass", "Flute"};
  EXPECT_EQ(set({bass}, {1}, true), 0);
  EXPECT_EQ(set({bass, flute}, {1, 3}, true), 1);
  trigger->tags.clear();
  trigger->tag1 = "low";
  trigger->tag2 = "high";
  trigger->indexRange = 2;
  trigger->indexOffset = -2;
  EXPECT_EQ(set({bass, flute}, {1, 3}, false), 2);
  // The same two with their places exchanged give another count, so it matters which tag stands
  // where.
  EXPECT_EQ(set({bass, flute}, {3, 1}, false), 1);
  trigger->tag1.clear();
  trigger->characterAddCount = 3;
  // The calls above have already added singers, so the counter is set back. After that every third
  // addition fires: the third and the sixth of seven.
  trigger->addCount = 0;
  std::string added;
  for (int i = 0; i < 7; ++i) added += std::to_string(set({bass}, {0}, true));
  EXPECT_EQ(added, "0010010");
}

TEST_F(TriggersTest, DifficultyAndKeys) {
  for (const auto& [difficulty, expected] :
       {std::pair(DifficultyMode::normal, 0), {DifficultyMode::hell, 1}}) {
    LevelController::ins->gameDifficultMode = difficulty;
    int count = 0;
    auto* trigger = Make<DifficultyTrigger>();
    trigger->difficultyLevels = {DifficultyMode::hard, DifficultyMode::hell};
    trigger->OnTrigger.Add([&] { ++count; });
    // A difficulty trigger needs no call; it compares the level's difficulty with its list when it
    // starts.
    Step();
    EXPECT_EQ(count, expected);
  }
  auto* button = Make<ButtonTrigger>();
  button->listTrigger = {counters[0]};
  Input::FeedKey("a", true);
  // The key stays down for three steps, but a press counts once.
  Step(3);
  EXPECT_EQ(Taken(), 1);
}
