// The charts and events that ship, as tools/songs writes them, are what the game reads.

#include <set>

#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "game/play/song/LevelData.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/triggers/EventTrigger.h"
#include "tests/game/GameTest.h"

using ShippedSongsTest = GameTest;

constexpr const char* kSongs[] = {"tutorial",   "freshice",    "fishscales", "closingbell", "nightsignal",
                                  "longwave",   "staticstorm", "darkmenu",   "bassline",    "lightup",
                                  "loosetiles", "chimneyking", "mudboots",   "reedreel",    "croakoclock"};

TEST_F(ShippedSongsTest, ChartsAndEventsAreRead) {
  for (const char* song : kSongs) {
    SCOPED_TRACE(song);
    size_t fewer = 0;
    for (const char* difficulty : {"-easy", "", "-hard", "-hell"}) {
      auto* chart = SceneObject::Make("Chart")->Add<LevelData>();
      ASSERT_TRUE(chart->Init(Resources::Load<TextAsset>("Level/" + std::string(song) + difficulty)));
      EXPECT_GE(chart->boxes.size(), fewer);
      fewer = chart->boxes.size();
    }
    auto* events = Resources::Load<DataEventHandler>("Level/" + std::string(song) + "-events");
    ASSERT_TRUE(events);
    EXPECT_FALSE(events->listNoteEvents.empty());
  }
}

TEST_F(ShippedSongsTest, StagesAnswerTheirCues) {
  for (const char* song : kSongs) {
    const auto* map = Resources::Load<SceneObject>("maps/" + std::string(song));
    ASSERT_TRUE(map) << song;
    std::set<std::string> answered;
    for (const auto* trigger : map->GetAllInChildren<EventTrigger>(true)) answered.insert(trigger->eventName);
    std::set<std::string> cues;
    for (const auto* events : map->GetAllInChildren<DataEventHandler>(true))
      for (const NoteEventItem& event : events->listNoteEvents)
        if (event.noteTag.starts_with("stage ")) cues.insert(event.noteTag.substr(6));
    EXPECT_GE(cues.size(), 4) << song;
    for (const std::string& cue : cues) EXPECT_TRUE(answered.contains(cue)) << song << ": " << cue;
  }
}
