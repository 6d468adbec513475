/*
 * Follows chart events from JSON or from lists set in the scene to the moment they fire. Both
 * kinds are turned into one runtime list, in which each event carries a flag that it has been
 * triggered; the export has to run before anything can fire. Triggering compares the events with
 * the song's time and with the step and beat of the MusicController, which is reached through
 * GameController::THIS. The tests turn events into text so that whole lists can be compared at
 * once.
 */
#include "game/stage/actions/DataEventHandler.h"

#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "tests/game/GameTest.h"

namespace {

// Puts every field that the readers fill into one line, with bars between the texts, so that an
// empty field can still be seen.
std::string Text(const NoteEventData& event) {
  return ToText(event.startTime) + " " + std::to_string(event.id) +
         (event.mustHitSection ? " player " : " opponent ") + event.tag + " | " + event.eventName + " | " +
         event.eventData1 + " | " + event.eventData2 + " | " + event.eventData3;
}

using Lines = std::vector<std::string>;

class DataEventHandlerTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    feed = SceneObject::Make("Feed")->Add<DataEventHandler>();
    SceneObject::Make("Bus")->Add<EventHandler>();
  }

  Lines Read() {
    // Emptied first, so that the result holds the events of this reading only.
    feed->listNoteEventsDataRuntime.clear();
    feed->ExportNoteEventDataFromJson();
    Lines lines;
    for (const NoteEventData& event : feed->listNoteEventsDataRuntime) lines.push_back(Text(event));
    return lines;
  }
  // The tags come in the order of the runtime list, not in the order in which the events fired.
  std::string Fired() const {
    std::string tags;
    for (const NoteEventData& event : feed->listNoteEventsDataRuntime)
      if (event.isTrigger) tags += event.tag + " ";
    return tags;
  }

  DataEventHandler* feed;
};

}  // namespace

TEST_F(DataEventHandlerTest, EventsOfFiles) {
  TextAsset sections, list;
  // Times are milliseconds and become seconds: 1500 is 1.5. A time of "x" counts as 0, the id
  // "3.9" is cut to 3, an event without a name is tagged "null", and "TRUE" as text is as good as
  // true.
  sections.text = R"({"song": {"notes": [{"sectionNotes": []}, {"mustHitSection": "TRUE", "sectionNotes": [
    [1500, 2, "Add Zoom", 0.5], ["x", "3.9"], [2000, -1, "a", "b", "c", "d"]]}]}})";
  list.text =
      R"({"song": {"events": [[500, [["Lyric", "hey", "", "ff0000"], ["Shake", 1, 2, 5], ["Cut"]]]]}})";
  feed->asset = &sections;
  const Lines fromSections{"1.5 2 player Add Zoom | Add Zoom | 0.5 |  | ", "0 3 player null |  |  |  | ",
                           "2 -1 player a | a | b | c | d"};
  EXPECT_EQ(Read(), fromSections);

  feed->isConvertEventV1ToV2 = true;
  // The conversion makes the tag from the name and the first two values, and the hyphens stay even
  // where a value is empty.
  EXPECT_EQ(Read()[0], "1.5 2 player Add Zoom-0.5- | Add Zoom | 0.5 |  | ");

  feed->isConvertEventV1ToV2 = false;
  feed->eventJsonV2 = &list;
  Lines all = fromSections;
  // The second file's events come after those of the sections although 0.5 is earlier, so reading
  // doesn't sort. A third value that is text keeps its JSON quotes, while a number has none.
  all.insert(all.end(),
             {"0.5 -1 player Lyric-hey- | Lyric | hey |  | \"ff0000\"",
              "0.5 -1 player Shake-1-2 | Shake | 1 | 2 | 5", "0.5 -1 player Cut-- | Cut |  |  | "});
  EXPECT_EQ(Read(), all);

  // What can't be read ends it, and is told; what came before stays.
  sections.text = R"({"song": {"notes": [{"sectionNotes": [[1000, 1, "a"], 5]}]}})";
  sections.path = "maps/night/events";
  // The second file is still set, but its events are missing too: the error ends the whole
  // reading, not just that section.
  EXPECT_EQ(Read(), Lines{"1 1 opponent a | a |  |  | "});
  EXPECT_TRUE(log.Has("events of maps/night/events: song.notes[0].sectionNotes[1] is no list"));
}

TEST_F(DataEventHandlerTest, EventsFireOnceWhenTheirTimeStepOrBeatHasCome) {
  const auto item = [](const char* tag, std::vector<float> times, std::vector<int> steps,
                       std::vector<int> beats) {
    NoteEventItem item;
    item.noteTag = item.eventName = tag;
    item.startTimes = times;
    item.curSteps = steps;
    item.curBeats = beats;
    return item;
  };
  // "late" has two times and becomes two events, which fire separately. The runtime list is in
  // order of time, with the events that have only a step or a beat in front.
  feed->listNoteEvents = {item("late", {9, 1}, {}, {}), item("early", {0.5f}, {}, {}),
                          item("step", {}, {8}, {}), item("beat", {}, {}, {3})};
  SceneObject* asleep = SceneObject::Make("Asleep");
  // Put to sleep before the components are added, so that they don't run by themselves and only
  // the test moves step and beat.
  asleep->SetActive(false);
  GameController::THIS = asleep->Add<GameController>();
  auto* music = asleep->Add<MusicController>();
  GameController::THIS->musicController = music;
  feed->ExportNoteEventData();

  feed->TriggerEvent(0.6f);
  EXPECT_EQ(Fired(), "early ");
  // The next event is the first in the list that hasn't fired, even if later ones have.
  EXPECT_EQ(feed->GetNextEvent()->tag, "step");
  music->currentStep = 8;
  // Step 8 is reached exactly and fires, while beat 2 is still short of 3.
  music->currentBeat = 2;
  feed->TriggerEvent(1);
  EXPECT_EQ(Fired(), "step early late ");
  music->currentBeat = 4;
  // Skipping goes by beats too: at time 0 the event of beat 3 is done, because the music is at
  // beat 4. What has fired stays fired although the time went back.
  feed->SkipEventToTime(0);
  EXPECT_EQ(Fired(), "step beat early late ");
  EXPECT_EQ(feed->GetNextEvent()->startTime, 9);
}

TEST_F(DataEventHandlerTest, NothingHappensBeforeTheMusic) {
  SceneObject* asleep = SceneObject::Make("Asleep");
  asleep->SetActive(false);
  GameController& game = *asleep->Add<GameController>();
  GameController::THIS = &game;
  game.musicController = asleep->Add<MusicController>();
  game.gameState = GameState::PLAYING;
  feed->listNoteEvents.resize(1);
  feed->listNoteEvents[0].noteTag = "first";
  feed->listNoteEvents[0].startTimes = {0};
  game.clock.Begin(0);
  Step(2);
  EXPECT_EQ(Fired(), "");
  // Being in the PLAYING state with a clock that has begun isn't enough, even for an event at time
  // 0. It fires only once the clock has made a step.
  game.clock.Step(game.clock.timeMoving(), 0);
  Step();
  EXPECT_EQ(Fired(), "first ");
}

TEST_F(DataEventHandlerTest, StepsAndBeatsAsTimes) {
  EXPECT_EQ(feed->GetTimeByCurStep(8), -1);
  // Four steps make a beat. Step 8 is two beats at 60 a minute, 2 s. Step 24 is 8 steps past the
  // change at step 16, which at 120 takes 1 s on top of 4. Without any entries the answer is -1,
  // and a beat beyond the last entry comes back as it is.
  feed->listBPMChanged = {{0, 4, 60, 60, 0, 0, 16, 4}, {4, 99, 60, 120, 16, 4, 999, 999}};
  EXPECT_EQ(feed->GetTimeByCurStep(8), 2);
  EXPECT_EQ(feed->GetTimeByCurStep(24), 5);
  EXPECT_EQ(feed->GetTimeByCurBeat(6), 5);
  EXPECT_EQ(feed->GetTimeByCurBeat(1200), 1200);
}
