/*
 * Checks how events of notes and changes of a value reach the reactions bound to them. The fixture
 * makes a lamp, whose Switch appends its text to calls, and a bus; Listen adds an item to the bus
 * and Bind ties that item to the lamp. Which reactions ran, and in what order, is then read from
 * that one string, so it has to be cleared between cases that share a lamp.
 */
#include "game/play/song/EventHandler.h"

#include "engine/scene/SceneObject.h"
#include "game/stage/triggers/ValueBands.h"
#include "tests/game/GameTest.h"

namespace {

class Lamp : public Component {
 public:
  std::string calls;
  void Switch(const std::string& name) { calls += name; }
  ACTIONS(Switch)
};
REGISTER(Lamp);

class EventHandlerTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    lamp = SceneObject::Make("Lamp")->Add<Lamp>();
    bus = SceneObject::Make("Bus")->Add<EventHandler>();
  }
  void Bind(Event<>& event, const char* name) {
    event.Authored().push_back({lamp->Self(), "Switch", std::string(name)});
  }
  // The reference leads into the bus's own list, so it is to be used at once, before another item
  // is added.
  NoteEventItem& Listen(const char* name, int id, const char* tag, bool players, EventKind kind) {
    NoteEventItem& item = bus->noteEvents.emplace_back(id, tag, "", "", "", "", players, kind, 0, 0, 0);
    Bind(item.onTrigger, name);
    return item;
  }

  Lamp* lamp = nullptr;
  EventHandler* bus = nullptr;
};

TEST_F(EventHandlerTest, TheFirstThatFitsTakesTheEvent) {
  using enum EventKind;
  Listen("a", 2, "", true, TOUCHED_NOTE);
  Listen("b", EventHandler::ID_FOR_ALL_NOTE, "", true, TOUCHED_NOTE);
  Listen("c", 3, "", true, TOUCHED_NOTE);
  Listen("d", 1, "", true, GENERATE_NOTE);
  // A reaction to GENERATE_NOTE runs either way, but HandleEvent answers true only with this flag:
  // id 1 gives "d" and false, id 2 gives "e" and true.
  Listen("e", 2, "", true, GENERATE_NOTE).ignoreGenerateNote = true;
  const struct {
    EventKind kind;
    NoteEvent event;
    bool isTaken;
    const char* calls;
  } cases[] = {
      {TOUCHED_NOTE, {2, "", true}, true, "a"},  {TOUCHED_NOTE, {3, "", true}, true, "b"},
      {TOUCHED_NOTE, {2, "", false}, false, ""}, {TOUCHED_NOTE, {2, "star", true}, false, ""},
      {MISS_NOTE, {2, "", true}, false, ""},     {GENERATE_NOTE, {1, "", true}, false, "d"},
      {GENERATE_NOTE, {2, "", true}, true, "e"}, {NONE, {2, "", true}, false, ""},
  };
  for (const auto& [kind, event, isTaken, calls] : cases) {
    lamp->calls.clear();
    EXPECT_EQ(bus->HandleEvent(kind, event), isTaken) << NameOf(kind) << event.noteId;
    EXPECT_EQ(lamp->calls, calls) << NameOf(kind) << event.noteId;
  }
}

TEST_F(EventHandlerTest, ADelayedReactionHoldsUpNothing) {
  Listen("a", 0, "", true, EventKind::MISS_NOTE).delayTime = 0.5f;
  EXPECT_TRUE(bus->HandleEvent(EventKind::MISS_NOTE, {0, "", true}));
  // The waiting reaction must not depend on its item, which is gone from here on. After 0.4 s it
  // is still silent, after 0.6 s it has run.
  bus->noteEvents.clear();
  Step(1, 0.4f);
  EXPECT_EQ(lamp->calls, "");
  Step(2, 0.1f);
  EXPECT_EQ(lamp->calls, "a");
}

TEST_F(EventHandlerTest, ChartEventsNameWhatTheyAskFor) {
  NoteEventItem item(0, "shake", "Screen Shake", " 0.2, 0.1 ", "", "", false, EventKind::DATA_MUSIC_TRIGGER,
                     2, 0, 3);
  EXPECT_EQ(item.triggerType, TriggerType::Screen_Shake);
  EXPECT_EQ(item.mappingEventData1, "0.2, 0.1");
  // The constructor has brought 2 already, so it isn't added twice; -1 is dropped, and the rest
  // ends up sorted. A step of 0 leaves curSteps empty.
  for (const float time : {1.5f, 2.f, -1.f, 0.f}) item.AddStartTime(time);
  EXPECT_EQ(item.startTimes, (std::vector<float>{0, 1.5f, 2}));
  EXPECT_EQ(item.curSteps, std::vector<int>());
  EXPECT_EQ(item.curBeats, std::vector<int>{3});
  const NoteEventItem other(0, "", " Screen Shake", "", "", "", false, EventKind::NONE, -1, 0, 0);
  EXPECT_EQ(other.triggerType, TriggerType::None) << "names are exact";
}

TEST_F(EventHandlerTest, ValueBandsReactToEnteringThem) {
  auto* bands = SceneObject::Make("Bands")->Add<GameAccuracyHandler>();
  bands->listEvents = {{0, 50}, {50, 90}, {80, 101}};
  const char* names[] = {"bad ", "fair ", "good "};
  for (int i = 0; i < 3; ++i) Bind(bands->listEvents[i].trigger, names[i]);
  // From 100, in "good", 95 enters nothing. 85 lies in two bands but is new only to "fair"; 60
  // stays there, 40 enters "bad", 55 "fair", 200 none, and 60 "fair" again.
  bands->currentValue = 100;
  for (const float value : {95.f, 85.f, 60.f, 40.f, 55.f, 200.f, 60.f}) bands->OnGameValueChange(value);
  EXPECT_EQ(lamp->calls, "fair bad fair fair ");
}

}  // namespace
