/*
 * Checks a component that hands on the moments of its life, and a trigger with an optional delay,
 * to callbacks bound to it. Each callback adds a word to one string, so both the calls and their
 * order are compared.
 */
#include "game/stage/triggers/LogicTrigger.h"

#include "engine/scene/SceneObject.h"
#include "tests/game/GameTest.h"

using LogicTriggerTest = GameTest;

TEST_F(LogicTriggerTest, CallsWhatTheSceneHasBoundToIt) {
  SceneObject* object = SceneObject::Make("bell");
  auto* trigger = object->Add<LogicTrigger>();
  std::string calls;
  trigger->OnTrigger.Add([&] { calls += "trigger "; });
  trigger->OnStart.Add([&] { calls += "start "; });
  trigger->OnEnableEvent.Add([&] { calls += "enable "; });
  trigger->OnDisableEvent.Add([&] { calls += "disable "; });
  trigger->OnDestroyEvent.Add([&] { calls += "destroy "; });
  // The start call waits for the first frame. The object was enabled before the callbacks were
  // bound, so no "enable" is recorded.
  Step();
  trigger->Trigger();
  EXPECT_EQ(calls, "start trigger ");

  trigger->delayTime_5_3 = 0.5f;
  trigger->Trigger();
  // 0.4 s is short of the delay; two more steps make it 0.8 s.
  Step(2, 0.2f);
  EXPECT_EQ(calls, "start trigger ");
  Step(2, 0.2f);
  EXPECT_EQ(calls, "start trigger trigger ");

  trigger->Trigger();
  calls = "";
  object->SetActive(false);  // what was on its way is dropped
  trigger->Trigger();
  EXPECT_FALSE(log.Has("not active")) << "stages sleep where only their song is played";
  object->SetActive(true);
  Step(4, 0.2f);
  EXPECT_EQ(calls, "disable enable ");
  // An active object is disabled before it is destroyed.
  DestroyNow(object);
  EXPECT_EQ(calls, "disable enable disable destroy ");
}
