// The charts and events that ship, as tools/songs writes them, are what the game reads.

#include <algorithm>
#include <map>
#include <set>
#include <tuple>

#include "engine/assets/Resources.h"
#include "engine/scene/SceneObject.h"
#include "game/play/song/LevelData.h"
#include "game/stage/actions/DataEventHandler.h"
#include "game/stage/triggers/EventTrigger.h"
#include "tests/game/GameTest.h"

using ShippedSongsTest = GameTest;

// Each name leads to several resources: four charts and an events file under Level/, and a stage
// under maps/. A song added here needs them all.
constexpr const char* kSongs[] = {"tutorial",   "freshice",    "fishscales", "closingbell", "nightsignal",
                                  "longwave",   "staticstorm", "darkmenu",   "bassline",    "lightup",
                                  "loosetiles", "chimneyking", "mudboots",   "reedreel",    "croakoclock"};

TEST_F(ShippedSongsTest, ChartsAndEventsAreRead) {
  for (const char* song : kSongs) {
    SCOPED_TRACE(song);
    size_t fewer = 0;
    // From easiest to hardest, with the empty ending for the middle one. The order matters, as
    // each chart is compared with the one before it.
    for (const char* difficulty : {"-easy", "", "-hard", "-hell"}) {
      auto* chart = SceneObject::Make("Chart")->Add<LevelData>();
      ASSERT_TRUE(chart->Init(Resources::Load<TextAsset>("Level/" + std::string(song) + difficulty)));
      // An equal number is enough here; the next test asks for a real increase.
      EXPECT_GE(chart->boxes.size(), fewer);
      fewer = chart->boxes.size();
    }
    auto* events = Resources::Load<DataEventHandler>("Level/" + std::string(song) + "-events");
    ASSERT_TRUE(events);
    EXPECT_FALSE(events->listNoteEvents.empty());
  }
}

TEST_F(ShippedSongsTest, EveryDifficultyHasItsOwnRhythmAndTwoThumbsCanPlayIt) {
  for (const char* song : kSongs) {
    // Zero for the first round, so the easiest chart has nothing to beat. With 100 presses on
    // easy, the next needs 105, and hard needs 1.15 times those, so 121.
    size_t below = 0, notesBelow = 0;
    // How many times as often the player presses as on the one below, and how many times as many notes.
    for (const auto& [difficulty, step, notesStep] : {std::tuple{"-easy", 0.f, 0.f},
                                                      {"", 1.05f, 1.05f},
                                                      {"-hard", 1.15f, 1.15f},
                                                      {"-hell", 1.03f, 1.12f}}) {
      SCOPED_TRACE(song + std::string(difficulty));
      auto* chart = SceneObject::Make("Chart")->Add<LevelData>();
      ASSERT_TRUE(chart->Init(Resources::Load<TextAsset>("Level/" + std::string(song) + difficulty)));
      std::map<float, std::set<int>> thumbs;  // 0 left, 1 right: by the time when they are needed
      size_t notes = 0;
      for (const NotePtr& note : chart->boxes) {
        // Only what the player has to press counts: the opponent's notes and those tagged hurt are
        // left out.
        if (!note->mustHitSection || note->note_tag == "hurt") continue;
        // Lanes 0 and 1 belong to the left thumb, 2 and 3 to the right. An id of 6 gives 6 % 4 =
        // 2, then 2 / 2 = 1, the right one. Notes at the same time share one entry, so a chord is
        // one press but several notes.
        thumbs[note->start_time].insert(note->note_id % 4 / 2);
        ++notes;
      }
      EXPECT_LT(thumbs.begin()->first, 6) << "a long wait";
      EXPECT_GE(float(thumbs.size()), step * float(below));
      EXPECT_GE(float(notes), notesStep * float(notesBelow));
      below = thumbs.size();
      notesBelow = notes;

      int run = 0, longest = 0;  // quick notes in a row by the same thumb
      // Walks over neighbouring pairs, with note one step behind next. The map is sorted by time,
      // so these are presses that follow each other.
      for (auto next = thumbs.begin(), note = next++; next != thumbs.end(); note = next++) {
        // A moment that needs both thumbs never counts as a repeat and sets the run back to 0.
        const bool isSame =
            next->first - note->first < 0.26f && next->second.size() == 1 && next->second == note->second;
        longest = std::max(longest, run = isSame ? run + 1 : 0);
      }
      // The run counts repeats, not notes: the left thumb at 1.0, 1.2, 1.4 and 1.6 s gives 1, 2, 3
      // and fails, while three such notes in a row still pass.
      EXPECT_LT(longest, 3);
    }
  }
}

TEST_F(ShippedSongsTest, StagesAnswerTheirCues) {
  for (const char* song : kSongs) {
    const auto* map = Resources::Load<SceneObject>("maps/" + std::string(song));
    ASSERT_TRUE(map) << song;
    // Sleeping parts of the stage are asked as well, since a trigger may sit on something that is
    // only shown later.
    std::set<std::string> answered;
    for (const auto* trigger : map->GetAllInChildren<EventTrigger>(true)) answered.insert(trigger->eventName);
    std::set<std::string> cues;
    for (const auto* events : map->GetAllInChildren<DataEventHandler>(true))
      for (const NoteEventItem& event : events->listNoteEvents)
        if (event.noteTag.starts_with("stage ")) cues.insert(event.noteTag.substr(6));
    EXPECT_GE(cues.size(), 4) << song;
    // Checked in one direction only: a cue needs a trigger, but a trigger without a cue is no
    // error.
    for (const std::string& cue : cues) EXPECT_TRUE(answered.contains(cue)) << song << ": " << cue;
  }
}
