/*
 * Gives the tests of controls a loaded scene, fingers to touch it with and a source for its long
 * list. Touch() feeds one event and runs a frame, so its effect is there when it returns, and both
 * kinds of Tap() build on it. The list asks SongSource for its rows, and the counters there tell
 * how much work it caused.
 */
#pragma once
// The scene "Controls" with one of each control, and the songs in its list.

#include <string>

#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScrollList.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiFinder.h"
#include "tests/engine/EngineTest.h"

class SongCell : public ScrollCell {
 public:
  Ref<Text> title;
  int refreshed = 0;

  void RefreshCellView() override { ++refreshed; }

  FIELDS(title)
};

class SongSource : public Component, public ScrollSource {
 public:
  Ref<SongCell> cell;
  int count = 2000;
  int filled = 0;

  void Start() override { Get<ScrollList>()->SetSource(this); }
  int GetNumberOfCells(ScrollList&) override { return count; }
  // Rows 3, 13, 23 and so on are lower, so a place can't be found by multiplying one height: ten
  // rows take 960.
  float GetCellViewSize(ScrollList&, int row) override { return row % 10 == 3 ? 60 : 100; }
  ScrollCell* GetCellView(ScrollList& list, int row, int) override {
    SongCell* song = list.TakeCell(cell);
    // A few cells serve all rows, so the title is set each time. Rows count from 0 and songs from
    // 1.
    song->title->text = "Song " + std::to_string(row + 1);
    ++filled;
    return song;
  }

  FIELDS(cell, count)
};

class ControlsTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    Scenes::Load("Controls");
    Step(3);
  }

  template <class T>
  T& Find(const char* path) {
    SceneObject* object = Scenes::Find(path);
    EXPECT_NE(object, nullptr) << path;
    return *object->Get<T>();
  }

  // Another number stands for a further finger on the screen at the same time.
  void Touch(TouchPhase phase, Vec2 position, int finger = 1) {
    Input::FeedTouch(finger, phase, position);
    Step();
  }
  void Tap(Vec2 position) {
    // Two frames, one for each event, so the control sees the finger down before it is lifted.
    Touch(TouchPhase::Began, position);
    Touch(TouchPhase::Ended, position);
  }
  void Tap(const char* nameOrText) {
    SceneObject* control = UiFinder::Control(nameOrText);
    ASSERT_NE(control, nullptr) << nameOrText;
    Tap(UiFinder::CenterOf(*control));
  }
};
