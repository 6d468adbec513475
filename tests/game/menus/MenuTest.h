/*
 * Drives the menus through touch input: scenes are loaded by name, controls are looked up by name
 * and get a press and a release, with the game stepped in between. Tests derived from it usually
 * reach the hub with GoToHub, act through Tap and check the outcome with IsShown, Until or IsIn.
 * Ads come from a scripted network, so a test decides which ones exist and how they end.
 */
#pragma once
// The real game, from its first scene on, played with a finger.

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/services/AdNetwork.h"
#include "engine/ui/DoubleClick.h"
#include "engine/ui/UiFinder.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/menus/hub/ModeSelectController.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

class MenuTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    auto network = std::make_unique<ScriptedAds>();
    // Taken before the move: AdNetwork owns the object afterwards and ads merely borrows it.
    ads = network.get();
    AdNetwork::Use(std::move(network));
  }

  void GoHome() {
    SaveStore::isLoginBonusShown = true;  // else its popup lies over the hub
    Scenes::Load("Home");
    Step(3);
  }
  void GoToHub() {
    GoHome();
    Tap("Enter");
    Step(3);
    ASSERT_EQ(Scenes::ActiveName(), "ModeSelect5");
  }

  void Tap(const std::string& name) {
    const SceneObject* control = UiFinder::Control(name);
    ASSERT_TRUE(control) << name;
    // A touch that would count as the second of a double click here is held back until it no
    // longer would, so repeated taps stay separate.
    const Vec2 place = UiFinder::CenterOf(*control);
    while (DoubleClick::IsSecond(0, place)) Step();
    Input::FeedTouch(0, TouchPhase::Began, place);
    Step();
    Input::FeedTouch(0, TouchPhase::Ended, place);
    Step(2);
  }
  bool IsShown(const std::string& text) {
    for (const std::string& shown : UiFinder::VisibleTexts())
      if (shown.find(text) != std::string::npos) return true;
    return false;
  }
  // Lets at most ten seconds pass.
  bool Until(const std::function<bool()>& test) {
    // 600 steps make ten seconds at 60 a second; the test after the loop also counts a success in
    // the last step.
    for (int i = 0; i < 600 && !test(); ++i) Step();
    return test();
  }
  bool IsIn(const std::string& scene) {
    return Until([&] { return Scenes::ActiveName() == scene; });
  }
  static LevelController& Level() { return *LevelController::ins; }

  ScriptedAds* ads = nullptr;
};
