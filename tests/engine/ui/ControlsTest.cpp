/*
 * Plays through the scene "Controls" as a user would: fingers, keys, composed text and the wheel
 * go in, and values, callbacks, scroll positions and pictures are compared. Input takes effect in
 * a frame, so the steps between events are part of each test. Step counts such as 31 matter too,
 * as freshly shown things don't take every tap at once and lists move over time.
 */
#include "tests/engine/ui/Controls.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/graphics/Capture.h"
#include "engine/platform/Window.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextArea.h"
#include "engine/ui/Toggle.h"

// Registered in this source and not in the header, which more than one source may include.
REGISTER(SongCell);
REGISTER(SongSource);

// ---- Fingers -----------------------------------------------------------------------------------------

TEST_F(ControlsTest, ButtonTakesOnlyTapsThatReachIt) {
  Button& play = Find<Button>("Play");
  int clicks = 0;
  play.onClick.Add([&] { ++clicks; });
  Tap("Play");
  EXPECT_EQ(clicks, 1);

  // Slid off before it was let go.
  const Vec2 center = UiFinder::CenterOf(*play.Object());
  // The press began on the button, but a click needs the finger to be lifted there too.
  Touch(TouchPhase::Began, center);
  Touch(TouchPhase::Moved, center + Vec2{0, 200});
  Touch(TouchPhase::Ended, center + Vec2{0, 200});
  EXPECT_EQ(clicks, 1);

  // Two fingers on two controls.
  Touch(TouchPhase::Began, UiFinder::CenterOf(*Scenes::Find("Sound")), 7);
  // Finger 7 still rests on the toggle while finger 1 taps; neither may take the other's press.
  Tap("Play");
  Touch(TouchPhase::Ended, UiFinder::CenterOf(*Scenes::Find("Sound")), 7);
  EXPECT_EQ(clicks, 2);
  EXPECT_FALSE(Find<Toggle>("Sound").IsOn());

  // A canvas in front with a picture over the whole screen. Though it can't be seen at alpha 0, it
  // catches the tap.
  auto* cover = SceneObject::Make("Popup")->Add<Canvas>();
  cover->sortingOrder = 5;
  auto* catcher = SceneObject::Make("Catcher", cover->Object())->Add<Image>();
  catcher->Area().Fill();
  catcher->color.a = 0;
  Tap(center);
  EXPECT_EQ(clicks, 2);
  EXPECT_EQ(UiFinder::CoverOf(*play.Object()), catcher->Object());
  catcher->Object()->Add<CanvasGroup>()->blocksInput = false;
  // A tap soon after a change under the finger may be ignored, as the next test shows, so this
  // waits until the change is old enough.
  Step(31);
  Tap(center);
  EXPECT_EQ(clicks, 3);
  catcher->Get<CanvasGroup>()->blocksInput = true;
  catcher->Object()->SetLocalScale(0);  // so small it takes nothing
  Step(31);
  Tap(center);
  EXPECT_EQ(clicks, 4);

  // Stops fingers, but not the call from code below.
  play.interactable = false;
  Tap(center);
  EXPECT_EQ(clicks, 4);
  play.onClick.Invoke();  // by code, whatever it looks like
  EXPECT_EQ(clicks, 5);
}

// What the first click of a double click has brought, the second one leaves alone.
TEST_F(ControlsTest, WhatComesUnderATappingFingerHasToBeReadFirst) {
  Button& play = Find<Button>("Play");
  const Vec2 center = UiFinder::CenterOf(*play.Object());
  SceneObject* popup = SceneObject::Make("Popup");
  popup->Add<Canvas>()->sortingOrder = 5;
  SceneObject* yes = SceneObject::Make("Yes", popup);
  yes->Add<Image>()->Area().Fill();
  int played = 0, agreed = 0;
  // Hiding and showing the popup makes it new again, so its button has to wait once more before a
  // repeated tap counts.
  yes->Add<Button>()->onClick.Add([&] {
    ++agreed;
    popup->SetActive(false);
    popup->SetActive(true);  // with the next question
  });
  popup->SetActive(false);

  // The fifth tap brings up the popup, right under the finger that is still tapping. The four
  // before close what is closed already.
  play.onClick.Add([&] { popup->SetActive(++played == 5); });
  for (int i = 0; i < 5; ++i) Tap(center);
  EXPECT_EQ(played, 5);  // it was there all the time

  Step(3);
  // Two pixels beside the last tap and a few frames after it, this counts as more of the same
  // tapping and is ignored.
  Tap(center + Vec2{2, 1});
  EXPECT_EQ(agreed, 0);
  // Far enough from the last tap to be meant for the popup, so it is taken without a wait.
  const Vec2 elsewhere = center + Vec2{0, 100};
  Tap(elsewhere);
  EXPECT_EQ(agreed, 1);
  Tap(elsewhere);
  EXPECT_EQ(agreed, 1);  // the next question hasn't been read yet
  // Long enough for the question to have been read, so the same place is taken again.
  Step(31);
  Tap(elsewhere);
  EXPECT_EQ(agreed, 2);
}

TEST_F(ControlsTest, ControlsTellOfEveryChange) {
  Slider& volume = Find<Slider>("Volume");
  std::vector<float> values;
  volume.onChange.Add([&](float value) { values.push_back(value); });
  volume.SetValue(0.25f);
  // Neither the same value again nor the quiet setter calls back, so the list holds one value
  // before the finger comes.
  volume.SetValue(0.25f);
  volume.SetValueWithoutNotify(0.1f);
  const Rect track = Find<UiRect>("Track").ScreenRect();
  Touch(TouchPhase::Began, track.Center());
  // 500 pixels past the end of the track the value stops at 1, and lifting the finger there adds
  // no further call.
  Touch(TouchPhase::Moved, {track.Right() + 500, track.y});
  Touch(TouchPhase::Ended, {track.Right() + 500, track.y});
  ASSERT_EQ(values.size(), 3u);
  EXPECT_EQ(values[0], 0.25f);
  EXPECT_NEAR(values[1], 0.5f, 0.01f);
  EXPECT_EQ(values[2], 1);
  EXPECT_NEAR(Find<UiRect>("Fill").ScreenRect().Right(), track.Right(), 0.01f);

  Dropdown& speed = Find<Dropdown>("Speed");
  int chosen = -1;
  speed.onChange.Add([&](int value) { chosen = value; });
  Tap("Speed");
  // The third option, so its index is 2. Choosing it also closes the list.
  Tap("Fast");
  EXPECT_EQ(chosen, 2);
  EXPECT_EQ(speed.caption->text, "Fast");
  EXPECT_FALSE(speed.IsOpen());
  Tap("Speed");
  // Closes the list and leaves the choice as it was.
  Tap(Vec2{5, 5});  // beside the list
  EXPECT_FALSE(speed.IsOpen());
  EXPECT_EQ(chosen, 2);
}

TEST_F(ControlsTest, InputFieldIsEditedWithTheUsualKeys) {
  InputField& search = Find<InputField>("Search");
  std::string ended;
  search.onEndEdit.Add([&](std::string text) { ended = text; });
  // Down and up get a frame each, so that both are noticed.
  const auto press = [this](const char* key) {
    Input::FeedKey(key, true);
    Step();
    Input::FeedKey(key, false);
    Step();
  };
  const auto type = [this](const char* text) {
    Input::FeedText(text);
    Step();
  };
  // No field has the focus yet, so this text goes nowhere.
  type("nobody listens");
  Tap("Search");
  type("Điểm");
  // Moves the caret before the "m". Backspace then takes the whole "ể", several bytes long, and
  // the "e" fills the gap.
  press("left");
  press("backspace");
  type("e");
  EXPECT_EQ(search.Value(), "Điem");
  EXPECT_EQ(search.label->text, "Điem");

  // Held down over the next presses: select all, cut, and paste twice.
  Input::FeedKey("left ctrl", true);
  press("a");
  press("x");
  EXPECT_EQ(search.Value(), "");
  EXPECT_EQ(Desktop::Clipboard(), "Điem");
  press("v");
  press("v");
  Input::FeedKey("left ctrl", false);
  Step();
  EXPECT_EQ(search.Value(), "ĐiemĐiem");
  press("return");
  EXPECT_EQ(ended, "ĐiemĐiem");

  Tap("Search");
  Step(1, 0.6f);  // long enough for a caret to blink
  // The key makes the caret visible again, and drops the selection made by the tap, so that "!" is
  // added and doesn't replace the text.
  press("end");
  EXPECT_TRUE(search.label->Object()->Find("Caret")->IsActive());
  type("!");
  EXPECT_EQ(search.Value(), "ĐiemĐiem!");
  press("return");

  search.contentType = InputContent::Decimal;
  Tap("Search");  // selects what is there
  // The letter, the second point and the minus that isn't in front are dropped, which leaves
  // -12.5.
  type("-1a2.5.-");
  EXPECT_EQ(search.Value(), "-12.5");
  // Touching another control ends the editing as the return key does.
  Tap("Play");
  EXPECT_EQ(ended, "-12.5");
}

// As an input method for Korean does: a syllable may change until the next one begins.
TEST_F(ControlsTest, WhatIsComposedIsShownAndCountsInTheEnd) {
  InputField& search = Find<InputField>("Search");
  search.SetValue("old");
  Tap("Search");  // selects it
  struct Moment {
    const char *typed, *composed, *shown, *value;
  };
  // The composed part is shown at once but isn't in the value until it is typed. In the third
  // moment "한" is settled and "ㄱ" begins behind it, so the label has both and the value has one.
  for (const Moment& moment : {Moment{"", "ㅎ", "ㅎ", ""},
                               {"", "한", "한", ""},
                               {"한", "ㄱ", "한ㄱ", "한"},
                               {"", "", "한", "한"},
                               {"", "국", "한국", "한"}}) {
    Input::FeedText(moment.typed);
    Input::FeedComposedText(moment.composed);
    Step();
    EXPECT_EQ(search.label->text, moment.shown);
    EXPECT_EQ(search.Value(), moment.value);
  }
  // Leaving the field keeps the syllable that was still open.
  Tap("Play");
  EXPECT_EQ(search.Value(), "한국");
}

// Leaves the screen on Escape, unless a field wants that key.
class Leaver : public Component {
 public:
  // Works because the field still has the focus while components run their frame; were it given up
  // earlier, one key press would leave both.
  void Frame() override { left += Input::IsKeyDown("escape") && !InputField::Focused(); }
  int left = 0;
};

TEST_F(ControlsTest, TheKeyThatLeavesAFieldLeavesNothingElse) {
  auto* leaver = SceneObject::Make("Leaver")->Add<Leaver>();
  Tap("Search");
  // The first press goes to the field and counts 0, the second finds no field and counts 1.
  for (const int left : {0, 1}) {
    Input::FeedKey("escape", true);
    Step();
    EXPECT_EQ(leaver->left, left);
    EXPECT_FALSE(InputField::Focused());
    Input::FeedKey("escape", false);
    Step();
  }
}

TEST_F(ControlsTest, TextAreaHasLines) {
  SceneObject* field = SceneObject::Make("Notes", Scenes::FindFirst<Canvas>()->Object());
  field->Add<Image>()->Area().SetSize({400, 100});
  auto* area = field->Add<TextArea>();
  area->label = SceneObject::Make("Label", field)->Add<Text>();
  area->label->alignment = Align::UpperLeft;
  area->label->Area().Fill();
  area->SetValue("one\n\nthree");
  Step();
  const auto press = [this](const char* key) {
    Input::FeedKey(key, true);
    Step();
    Input::FeedKey(key, false);
    Step();
  };
  area->Focus();
  press("up");  // from the end of "three"
  // The empty line has one place for the caret, and it isn't moved back to its old column
  // afterwards. So the "1" lands at the start of "one".
  press("up");
  Input::FeedText("1");
  Step();
  press("down");
  Input::FeedText("2");
  Step();
  press("end");
  // Opens a line after the "2", and the old empty one moves on as the third line; the key down
  // then leads to "three".
  press("return");
  press("down");
  press("home");
  Input::FeedText("3");
  Step();
  EXPECT_EQ(area->Value(), "1one\n2\n\n3three");
  EXPECT_TRUE(area->IsFocused());

  // The caret stays in sight, and the wheel leads elsewhere.
  const auto shift = [&] { return area->label->Area().AnchoredPosition().y; };
  // The text is higher than the field's 100 and is shifted up just until its last line, where the
  // caret is, shows at the bottom.
  EXPECT_FLOAT_EQ(shift(), area->label->Layout().size.y - 100);
  // Shows the top again, though the caret stays below.
  area->PointerWheel({}, {0, 100});
  EXPECT_EQ(shift(), 0);
  // Escape gives back the text from before the editing.
  press("escape");
  EXPECT_FALSE(area->IsFocused());
  EXPECT_EQ(area->Value(), "one\n\nthree");
}

// ---- Lists -------------------------------------------------------------------------------------------

TEST_F(ControlsTest, ListOfThousandsHasOnlyItsVisibleRows) {
  ScrollList& list = Find<ScrollList>("SongList");
  SongSource& songs = *list.Get<SongSource>();
  const size_t cells = list.content->Object()->Children().size();
  EXPECT_EQ(list.RowCount(), 2000);
  // Seven cells at most serve 2000 rows.
  EXPECT_LE(cells, 7u);

  int clicks = 0;
  list.CellAt(1)->Object()->Add<Button>()->onClick.Add([&] { ++clicks; });
  // A flick goes on by itself, and doesn't press the button under the finger.
  Vec2 finger = UiFinder::CenterOf(*list.CellAt(1)->Object());
  Touch(TouchPhase::Began, finger);
  // Five moves of 30 pixels, 150 in all, which scroll by 300 units.
  for (int i = 0; i < 5; ++i) Touch(TouchPhase::Moved, finger += {0, 30});
  const float dragged = list.ScrollPosition();
  EXPECT_NEAR(dragged, 300, 1);  // pixels are half a unit
  Touch(TouchPhase::Ended, finger);
  Step(10);
  EXPECT_TRUE(list.IsScrolling());
  EXPECT_GT(list.ScrollPosition(), dragged + 100);
  // A tap only stops it; the next one presses.
  list.CellAt(list.FirstVisibleRow() + 2)->Object()->Add<Button>()->onClick.Add([&] { ++clicks; });
  Tap(UiFinder::CenterOf(*list.CellAt(list.FirstVisibleRow() + 2)->Object()));
  Step();
  EXPECT_FALSE(list.IsScrolling());
  EXPECT_EQ(clicks, 0);
  Tap(UiFinder::CenterOf(*list.CellAt(list.FirstVisibleRow() + 2)->Object()));
  EXPECT_EQ(clicks, 1);

  list.JumpTo(1500);
  EXPECT_EQ(list.FirstVisibleRow(), 1500);
  EXPECT_EQ(static_cast<SongCell*>(list.CellAt(1501))->title->text, "Song 1502");
  // Lower rows may let one or two more into the window, but cells don't pile up with the distance.
  EXPECT_LE(list.content->Object()->Children().size(), cells + 2);

  // The rows that are left, from the same place on.
  songs.count = 1800;
  // Counts the reload alone: it may fill the visible rows, not all 1800.
  songs.filled = 0;
  const float position = list.ScrollPosition();
  list.ReloadKeepingPosition();
  EXPECT_EQ(list.ScrollPosition(), position);
  EXPECT_EQ(list.FirstVisibleRow(), 1500);
  EXPECT_LE(songs.filled, 7);
  // Three rows don't fill the window, so the old position can't be kept and the list goes to its
  // top, which is 1 in normalized terms.
  songs.count = 3;
  list.ReloadKeepingPosition();
  EXPECT_EQ(list.FirstVisibleRow(), 0);
  EXPECT_EQ(list.LastVisibleRow(), 2);
  EXPECT_EQ(list.NormalizedPosition().y, 1);
}

TEST_F(ControlsTest, ListStaysWhereAFingerRested) {
  ScrollList& list = Find<ScrollList>("SongList");
  Vec2 finger = UiFinder::CenterOf(*list.CellAt(1)->Object());
  Touch(TouchPhase::Began, finger);
  for (int i = 0; i < 5; ++i) Touch(TouchPhase::Moved, finger += {0, 30});
  const float dragged = list.ScrollPosition();
  // The finger rests before it is lifted, so the speed of the drag is gone and no flick follows.
  Step(30);
  Touch(TouchPhase::Ended, finger);
  Step(30);
  EXPECT_NEAR(list.ScrollPosition(), dragged, 5);
}

TEST_F(ControlsTest, ListJumpsWhereItIsTold) {
  ScrollList& list = Find<ScrollList>("SongList");
  // Rows outside the list stand for the nearest end.
  list.JumpTo(-1);
  EXPECT_EQ(list.ScrollPosition(), 0);
  list.JumpTo(99999);
  EXPECT_EQ(list.LastVisibleRow(), 1999);
  EXPECT_EQ(list.NormalizedPosition().y, 0);

  bool done = false;
  // Brings the middle of the row to the middle of the window within half a second. After 15 steps
  // the list is still on its way from the last rows, hence beyond row 100; after 35 it has
  // arrived.
  list.JumpTo(100, {.inWindow = 0.5f,
                    .inCell = 0.5f,
                    .withSpacing = false,
                    .ease = Ease::OutQuad,
                    .seconds = 0.5f,
                    .done = [&] { done = true; }});
  Step(15);
  EXPECT_FALSE(done);
  EXPECT_GT(list.FirstVisibleRow(), 100);
  Step(20);
  EXPECT_TRUE(done);
  EXPECT_NEAR(UiFinder::CenterOf(*list.CellAt(100)->Object()).y, list.Viewport().ScreenRect().Center().y,
              0.5f);

  // The answer is the row, one less than the song's number.
  EXPECT_EQ(UiFinder::ScrollToText(list, "Song 777"), 776);
  const auto texts = UiFinder::VisibleTexts();
  EXPECT_TRUE(std::ranges::count(texts, "Song 777"));
  EXPECT_FALSE(std::ranges::count(texts, "Song 1"));
}

// ---- Pictures ----------------------------------------------------------------------------------------

// All letters and drawings are there in the first frame that shows them.
TEST_F(ControlsTest, FirstPictureIsComplete) {
  // The open list brings more letters and drawings into the picture.
  Tap("Speed");
  Step(60);
  const std::unique_ptr<Texture> first(CaptureScreen());
  ASSERT_TRUE(first);
  EXPECT_TRUE(first->SavePng(Files::Data() + "/controls.png"));
  Step();
  const std::unique_ptr<Texture> second(CaptureScreen());
  // A letter or drawing that came a frame late would make the two pictures differ.
  EXPECT_TRUE(first->Pixels() == second->Pixels());
  EXPECT_TRUE(log.Lines().empty());
}
