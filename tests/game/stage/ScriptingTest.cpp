// What stages and scenes are scripted with.

#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/stage/enabling/ObjectEnableController.h"
#include "game/stage/scripting/GameCounter.h"
#include "game/stage/scripting/OnTapSprite.h"
#include "game/stage/scripting/UIColliderDetector.h"
#include "game/stage/triggers/LogicTrigger.h"
#include "tests/game/stage/StageTest.h"

using ScriptingTest = StageTest;

namespace {

// Makes a trigger that writes its own name when fired. The string is captured by reference and has
// to outlive the trigger; the name is captured by value, as the parameter ends with this call.
LogicTrigger* Listen(std::string& heard, const std::string& what) {
  auto* trigger = SceneObject::Make(what)->Add<LogicTrigger>();
  trigger->OnTrigger.Add([&heard, what] { heard += what + " "; });
  return trigger;
}

}  // namespace

TEST_F(ScriptingTest, ACounterKeepsItsBoundsAndTellsWhatWasReached) {
  std::string heard;
  SceneObject* object = SceneObject::Make("Counter");
  auto* counter = object->Add<GameCounter>();
  counter->counterID = "coins";
  counter->counterText = object->Add<Text>();
  counter->progressBar = SceneObject::Make("Bar")->Add<Image>();
  counter->maxCount = 10;
  counter->currentCount = 9;
  counter->prefixCounterText = "x";
  counter->isSaveCount = true;
  counter->listEvents = {{0, 10, Listen(heard, "within")}, {11, 20, Listen(heard, "beyond")}};
  Step();
  // 9 + 3 = 12 is beyond the maximum, so the count stops at 10. The events are still chosen by the
  // 12, which lies in 11 to 20 and not in 0 to 10, so "beyond" is heard alone.
  counter->Count(3);
  EXPECT_EQ(counter->currentCount, 10);
  EXPECT_EQ(counter->counterText->text, "x10");
  EXPECT_EQ(counter->progressBar->fillAmount, 1);
  EXPECT_EQ(heard, "beyond ");
  // What is saved is the bounded count, under a key made of a fixed prefix and the counter's ID.
  // Two counters with the same ID would share it.
  EXPECT_EQ(Preferences::GetFloat("GameCounter_coins", 0), 10);
}

TEST_F(ScriptingTest, ATappedSpriteKnowsItsFinger) {
  auto* camera = SceneObject::Make("Camera")->Add<Camera>();
  camera->size = 5;
  SceneObject* object = SceneObject::Make("Bell");
  object->Add<BoxCollider>();
  auto* bell = object->Add<OnTapSprite>();
  std::string heard;
  bell->onTap.Add([&] { heard += "down "; });
  bell->onTapUp.Add([&] { heard += "up "; });
  const auto touch = [&](int finger, TouchPhase phase, Vec3 place) {
    Input::FeedTouch(finger, phase, camera->WorldToScreen(place));
    Step();
  };
  Step();
  // Finger 1 lands beside the bell, finger 2 on it, and finger 3 on it as well while finger 2 is
  // still down. The bell belongs to finger 2 from then on.
  touch(1, TouchPhase::Began, {3, 3});
  touch(2, TouchPhase::Began, {0, 0});
  touch(3, TouchPhase::Began, {0.1f, 0});
  EXPECT_EQ(heard, "down ") << "one finger rings it";
  // Lifting a finger that never rang the bell must not release it.
  touch(1, TouchPhase::Ended, {3, 3});
  EXPECT_EQ(heard, "down ");
  touch(2, TouchPhase::Moved, {2, 0});
  EXPECT_EQ(heard, "down up ") << "it slid off";
  // Sliding off has already counted as letting go, so the real end of the touch adds no second
  // "up".
  touch(2, TouchPhase::Ended, {2, 0});
  SceneObject* ad = Instantiate(Resources::Load<SceneObject>("Prefabs/TestAd"));
  touch(2, TouchPhase::Began, {0, 0});
  touch(2, TouchPhase::Ended, {0, 0});
  EXPECT_EQ(heard, "down up ") << "an ad lies over it";
  // The ad has to be gone before the next touch; otherwise it could be what keeps the bell silent,
  // and the pause would go untested.
  DestroyNow(ad);
  game->gameState = GameState::PAUSE;
  touch(4, TouchPhase::Began, {0, 0});
  EXPECT_EQ(heard, "down up ");
}

TEST_F(ScriptingTest, AnAreaNoticesEachArrivalOnce) {
  std::string heard;
  const auto make = [&](const char* id, const char* other, float x) {
    SceneObject* object = SceneObject::Make(id);
    object->SetLocalPosition({x, 0});
    object->Add<BoxCollider>();
    auto* area = object->Add<UIColliderDetector>();
    area->myID = id;
    // Each area names whom it waits for. The guest waits for "nobody", so its own trigger stays
    // silent and just the door is heard.
    area->otherIDs = {other};
    area->triggers = {Listen(heard, id)};
    return object;
  };
  make("door", "guest", 0);
  SceneObject* guest = make("guest", "nobody", 1);
  Step(5);
  EXPECT_EQ(heard, "") << "touching edges are no overlap";
  // At 0.5 the guest arrives, at 0.4 it is still inside and nothing new happens, at 3 it has left,
  // and at 0.2 it arrives again: two arrivals in four places.
  for (const float x : {0.5f, 0.4f, 3.f, 0.2f}) {
    guest->SetLocalPosition({x, 0});
    Step(5);
  }
  EXPECT_EQ(heard, "door door ");
}

TEST_F(ScriptingTest, PartsShowByTheRulesOfTheirScene) {
  GameConfig::PRACTICE_MODE_ENABLE = 0;
  SceneObject* practice = SceneObject::Make("Practice");
  auto* rule = practice->Add<ObjectEnableController>();
  rule->name = RemoteEnableKey::PRACTICE_MODE_ENABLE;
  // The rule finds its fallback by the name of the variable in GameConfig, which was set to 0
  // above, so the object is hidden.
  rule->defaultVariableName = "PRACTICE_MODE_ENABLE";
  Step();
  EXPECT_FALSE(practice->IsActive());
  rule->DEFAULT = 1;
  // Called by hand, as if the remote settings had just come in. The rule has to judge anew and
  // bring back an object it has hidden itself.
  rule->OnRemoteConfigLoaded();
  EXPECT_TRUE(practice->IsActive());

  SceneObject* notice = SceneObject::Make("Notice");
  // Switched off while the rules are added, so that activating it later is what makes the manager
  // ask them, with the list complete.
  notice->SetActive(false);
  auto* unseen = notice->Add<ObjectEnableByPlayerPref>();
  unseen->key = "notice";
  unseen->value = "1";
  auto* inSongs = notice->Add<ObjectEnableByGameModeCondition>();
  inSongs->gameModes = {GameMode::Food};
  // Turns the list round: the rule now holds in the modes that are not listed.
  inSongs->notInMode = true;
  notice->Add<ObjectEnableManager>()->objectEnables = {unseen, inSongs};
  notice->SetActive(true);
  // Activating runs the manager, which switches the object off again in the same call.
  EXPECT_FALSE(notice->IsActive());
  // Nothing but this rule changes between the two activations, so it was the one that kept the
  // notice hidden.
  unseen->SetEnable(true);
  notice->SetActive(true);
  EXPECT_TRUE(notice->IsActive());
}
