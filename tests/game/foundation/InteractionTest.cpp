/*
 * Plays fingers and visitors against the interaction components. Touches are given in screen
 * points, which DragAndDropObjectManager has to turn back into world positions through the right
 * camera; detectors react to boxes that overlap and fire triggers by path. Both work during
 * frames, so a Step follows each touch or move.
 */
#include "engine/assets/Resources.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneFile.h"
#include "game/foundation/interaction/DragAndDrop.h"
#include "tests/game/GameTest.h"

namespace {

using InteractionTest = GameTest;

TEST_F(InteractionTest, AFingerDragsTheFirstObjectBeneathIt) {
  auto* camera = SceneObject::Make("Camera")->Add<Camera>();
  SceneObject::Make("Manager")->Add<DragAndDropObjectManager>();
  // Two units wide, so the crates at 0.5 and -0.5 overlap between x = -0.5 and 0.5. A touch at 0
  // hits both, and the one made first is dragged.
  const auto make = [](float x) {
    SceneObject* object = SceneObject::Make("Crate");
    object->SetPosition({x, 0, 0});
    object->Add<BoxCollider>()->size = {2, 2};
    object->Add<DragAndDropObject>();
    return object;
  };
  SceneObject* first = make(0.5f);
  SceneObject* second = make(-0.5f);
  // Takes world coordinates, so the expected positions can be read straight from the calls.
  const auto touch = [&](TouchPhase phase, float x, float y) {
    const Vec3 point = camera->WorldToScreen({x, y, 0});
    Input::FeedTouch(1, phase, {point.x, point.y});
    Step();
  };
  touch(TouchPhase::Began, 0, 0);
  touch(TouchPhase::Moved, 1, 2);
  EXPECT_NEAR(first->Position().x, 1, 0.01f);
  EXPECT_NEAR(first->Position().y, 2, 0.01f);
  EXPECT_EQ(second->Position(), (Vec3{-0.5f, 0, 0}));
  touch(TouchPhase::Ended, 1, 2);
  touch(TouchPhase::Began, 1, 2);  // once more, at once
  touch(TouchPhase::Moved, 1, 3);
  EXPECT_NEAR(first->Position().y, 3, 0.01f);
  touch(TouchPhase::Ended, 1, 3);
  // A drag has to begin on an object: a finger that comes down beside it and slides across picks
  // nothing up.
  touch(TouchPhase::Began, 2.5f, -2);  // on neither, and then over both
  touch(TouchPhase::Moved, -0.5f, 0);
  touch(TouchPhase::Moved, 0, -3);
  EXPECT_EQ(second->Position(), (Vec3{-0.5f, 0, 0}));
}

TEST_F(InteractionTest, OnAStageAnObjectKeepsToTheFingerToo) {
  // The main camera doesn't show the crate's layer and has another size. A finger converted with
  // it would leave the crate beside the expected (-1, 0.5).
  SceneObject::Make("Of the notes")->Add<Camera>()->isMain = true;
  Camera::Main()->layers = {"Default"};
  auto* camera = SceneObject::Make("Of the stage")->Add<Camera>();
  camera->layers = {"Map"};
  camera->size = 2;  // in wide windows, and while a chart zooms, it isn't that of the notes
  SceneObject::Make("Manager")->Add<DragAndDropObjectManager>();
  SceneObject* crate = SceneObject::Make("Crate");
  crate->SetLayer(Layers::Index("Map"));
  crate->SetPosition({1, 1, 0});
  crate->Add<BoxCollider>();
  crate->Add<DragAndDropObject>();
  Input::FeedTouch(1, TouchPhase::Began, camera->WorldToScreen({1, 1}));
  Step();
  Input::FeedTouch(1, TouchPhase::Moved, camera->WorldToScreen({-1, 0.5f}));
  Step();
  EXPECT_NEAR(crate->Position().x, -1, 0.01f);
  EXPECT_NEAR(crate->Position().y, 0.5f, 0.01f);
}

TEST_F(InteractionTest, WhatIsGoneIsNotDragged) {
  SceneObject::Make("Camera")->Add<Camera>();
  SceneObject::Make("Manager")->Add<DragAndDropObjectManager>();
  SceneObject* crate = SceneObject::Make("Crate");
  crate->Add<DragAndDropObject>();
  SceneObject::Make("Manager of another stage")->Add<DragAndDropObjectManager>();
  // The crate goes after a second manager has appeared. Neither may still reach for it when the
  // touch comes; getting through the step is the whole test.
  DestroyNow(crate);
  Input::FeedTouch(1, TouchPhase::Began, {});
  Step();
}

TEST_F(InteractionTest, DetectorsNoticeThoseTheyAreMeantFor) {
  const auto make = [](const std::string& json) {
    return Instantiate(MakeTemplate(Resources::Library(), json, "test"));
  };
  // Paths begin at the gate: a fox that enters fires the gate's own trigger, which shows Open, and
  // one that leaves fires Bell, which hides it.
  SceneObject* gate = make(R"({ "name": "Gate", "BoxCollider": {},
    "ColliderDetector": { "otherIDs": ["fox"], "triggers": ["/"], "triggersExit": ["/Bell"] },
    "LogicTrigger": { "OnTrigger": [["/Open", "SetActive", true]] },
    "children": [{ "name": "Open", "active": false },
      { "name": "Bell", "LogicTrigger": { "OnTrigger": [["/Open", "SetActive", false]] } }] })");
  SceneObject* fox = make(
      R"({ "name": "Fox", "position": [5, 0], "BoxCollider": {}, "ColliderDetector": { "myID": "fox" } })");
  SceneObject* crab = make(
      R"({ "name": "Crab", "position": [5, 0], "BoxCollider": {}, "ColliderDetector": { "myID": "crab" } })");
  // At x = 0.5 a visitor overlaps the gate, at 5 it doesn't. The frames give the detectors time to
  // notice.
  const auto isOpenWith = [&](SceneObject* visitor, float x) {
    visitor->SetPosition({x, 0, 0});
    Step(4);
    return gate->Find("Open")->IsActive();
  };
  EXPECT_FALSE(isOpenWith(crab, 0.5f));
  EXPECT_TRUE(isOpenWith(fox, 0.5f));
  // The crab leaves while the fox is still inside, so the gate must stay open.
  EXPECT_TRUE(isOpenWith(crab, 5));
  EXPECT_FALSE(isOpenWith(fox, 5));
}

}  // namespace
