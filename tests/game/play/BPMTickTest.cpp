/*
 * Drives the beat clock and the things that react to it with steps of known length, and checks the
 * counts, scales and triggers that result. The clock is tested with a counter as its listener,
 * while the pulse and the flash get their Tick directly, without a clock.
 */
#include "game/play/music/BPMTick.h"

#include "engine/animation/Animator.h"
#include "engine/scene/SceneObject.h"
#include "game/save/SettingController.h"
#include "game/singers/AnimationTrigger.h"
#include "game/stage/maps/ImageScaleTick.h"
#include "tests/game/GameTest.h"

namespace {

class Counter : public Component, public ITickable {
 public:
  int ticks = 0;
  void Tick(int) override { ++ticks; }
};

class BPMTickTest : public GameTest {};

}  // namespace

TEST_F(BPMTickTest, TicksOnceABeatWhoeverIsThere) {
  auto* clock = SceneObject::Make("Clock")->Add<BPMTick>();
  clock->bpm = 120;
  auto* counter = SceneObject::Make("Counter")->Add<Counter>();
  // The repeated object, the one with nothing to tick and the null are all dropped, which leaves
  // one entry.
  clock->AddRange({counter->Object(), counter->Object(), clock->Object(), nullptr});
  EXPECT_EQ(clock->listTick.size(), 1u);

  Step(1, 0.1f);
  EXPECT_EQ(counter->ticks, 1);
  for (int i = 0; i < 4; ++i) Step(1, 0.3f);  // 1.3 s: beats 1 and 2
  EXPECT_EQ(counter->ticks, 3);
  // At 120 beats a minute a beat lasts 0.5 s and a step a quarter of that, 0.125 s: 1.3 s is 10.4
  // steps, so step 10 of beat 2.
  EXPECT_EQ(clock->currentStep, 10);
  EXPECT_EQ(clock->currentBeat, 2);
  EXPECT_EQ(clock->currentSection, 0);

  // A listener that is switched off misses its beats but stays in the list, so it ticks again once
  // it is back on.
  counter->Object()->SetActive(false);
  Step(2, 0.3f);
  EXPECT_EQ(counter->ticks, 3);
  counter->Object()->SetActive(true);
  for (int i = 0; i < 6; ++i) Step(1, 0.3f);
  EXPECT_GT(counter->ticks, 3);
  clock->Remove(counter->Object());
  EXPECT_TRUE(clock->listTick.empty());
}

TEST_F(BPMTickTest, PicturesSwellOnTheBeat) {
  SceneObject* picture = SceneObject::Make("Picture");
  picture->SetLocalScale({2, 3, 1});
  auto* pulse = picture->Add<ImageScaleTick>();
  pulse->scale = {4, 5};
  // One tick swells the picture from 2, 3 to 4, 5 by the 30th step and brings it back by the 61st.
  pulse->Tick(120);
  Step(30);
  EXPECT_NEAR(picture->LocalScale().x, 4, 0.01f);
  EXPECT_NEAR(picture->LocalScale().y, 5, 0.01f);
  Step(31);
  EXPECT_NEAR(picture->LocalScale().x, 2, 0.01f);
}

TEST_F(BPMTickTest, FlashesAreKeptOffWhoTurnedThemOff) {
  AnimationGraph controller;
  controller.parameters = {{"flash"}};
  controller.states.resize(1);
  auto* animator = SceneObject::Make("Lamp")->Add<Animator>();
  animator->controller = &controller;
  auto* tick = SceneObject::Make("Tick")->Add<AnimationTick>();
  // The null entry must be passed over without keeping the lamp after it from its trigger.
  tick->animators = {nullptr, animator};
  tick->triggerName = "flash";
  SettingController::isFlashLightEnable = false;
  tick->Tick(120);
  EXPECT_EQ(animator->Get("flash"), 0);
  SettingController::isFlashLightEnable = true;
  tick->Tick(120);
  EXPECT_EQ(animator->Get("flash"), 1);
}
