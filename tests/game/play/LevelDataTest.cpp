/*
 * Loads charts from the stage, from downloaded files and from the built-in ones, then checks what
 * LevelData makes of them. Init has to come first, as it fills the boxes that the tests read; for
 * voices, PrepareVoiceData then compares them with a loaded chart before notes are fetched by
 * time. The number of notes often serves to tell which source was used.
 */
#include "game/play/song/LevelData.h"

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"
#include "engine/storage/Files.h"
#include "game/play/notes/NoteMappingData.h"
#include "game/stage/maps/MapData.h"
#include "tests/game/GameTest.h"

namespace {

class LevelDataTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    chart = SceneObject::Make("Chart")->Add<LevelData>();
    stage = SceneObject::Make("Stage")->Add<MapData>();
  }

  LevelData* chart;
  MapData* stage;
};

// Out of order on purpose: the note at 1000 has to come first after loading. Its 5 is beyond the
// four lanes of a side, so it goes to the other side than its section says.
constexpr const char* kThreeNotes = R"({"song": {"bpm": 120, "notes": [{"mustHitSection": true,
  "sectionNotes": [[2000, 0, 0, "", 60], [1000, 5, 0, "", 64], [3000, 1, 500, "", 67]]}]}})";

}  // namespace

TEST_F(LevelDataTest, TheStagesChartComesFirstThenDownloadedThenBuiltIn) {
  EXPECT_TRUE(chart->Init("tutorial-easy", stage));
  const size_t builtIn = chart->boxes.size();
  EXPECT_GT(builtIn, 10u);

  Files::Write(Files::Data() + "/tutorial-easy.json", kThreeNotes);
  EXPECT_TRUE(chart->Init("tutorial-easy", stage));
  EXPECT_EQ(chart->boxes.size(), 3u);

  TextAsset own;
  own.text = R"({"track_1": [{"notes": [[{"h1": 1}]]}]})";
  // The list holds only a pointer to the local asset, which must outlive the Init below.
  stage->noteDatas = {&own};
  EXPECT_TRUE(chart->Init("tutorial-easy", stage));
  EXPECT_EQ(chart->boxes.size(), 1u);

  stage->noteDatas = {nullptr};
  EXPECT_TRUE(chart->Init("no-such-song", stage));  // the tutorial's takes its place
  EXPECT_TRUE(log.Has("Khong tim thay Level no-such-song"));
  // More than 3 notes shows that nothing is left over from the loads before.
  EXPECT_GT(chart->boxes.size(), 3u);
}

TEST_F(LevelDataTest, ABrokenChartIsRefusedByName) {
  Files::Write(Files::Data() + "/broken.json", R"({"song": {"notes": [{"sectionNotes": 5}]}})");
  EXPECT_FALSE(chart->Init("broken", stage));
  EXPECT_TRUE(log.Has("/broken.json: song.notes[0].sectionNotes is no list"));
  EXPECT_FALSE(chart->Init("../../secret", stage));
}

// What is played are copies of what was read: sides are changed in both, tags only in the copies.
TEST_F(LevelDataTest, NotesAreMadeReadyForTheStage) {
  Files::Write(Files::Data() + "/song.json", kThreeNotes);
  NoteMappingData mapping;
  mapping.list = {{-2, -2, "", "ice", 0, 0}};
  stage->noteMappingData = &mapping;
  ASSERT_TRUE(chart->Init("song", stage));
  EXPECT_FALSE(chart->boxes[0]->mustHitSection);
  EXPECT_TRUE(chart->boxes[1]->mustHitSection);
  EXPECT_EQ(chart->boxes[0]->note_tag, "ice");
  EXPECT_EQ(chart->boxesOriginal[0]->note_tag, "");
  // The next note, at 2 s, is for the other side, so the turn ends here.
  EXPECT_TRUE(chart->boxes[0]->isLastNoteOfTurn);
}

TEST_F(LevelDataTest, WhoeverPlaysSingsAlong) {
  Files::Write(Files::Data() + "/song.json", R"({"song": {"bpm": 60, "notes": [
    {"mustHitSection": false, "sectionNotes": [[2000, 0]]}, {"mustHitSection": true, "sectionNotes": [[4000, 0]]}]}})");
  ASSERT_TRUE(chart->Init("song", stage));

  // Sung notes at 1, 1.75 and 2.25 s, 3 s, 3.8 s.
  TextAsset sung;
  sung.text = R"({"song": {"bpm": 60, "notes": [{"sectionNotes": [
    [1000, 0, 0, "", 50], [1750, 0, 0, "", 52], [2250, 0, 0, "", 60], [3000, 0, 0, "", 65], [3800, 0, 0, "", 70]]}]}})";
  auto* voices = SceneObject::Make("Voices")->Add<LevelData>();
  ASSERT_TRUE(voices->Init(&sung));
  // The note at 1.75 s is a full 0.25 s before the rival's at 2 s and does not match yet; 2.25
  // does. The one at 3 s matches nothing and stays with the rival, and 3.8 is near enough to the
  // player's at 4 s.
  voices->PrepareVoiceData(*chart, 0.25f, 0.5f);
  // Before the first match the player sings; after it, who sang last.
  std::string singers;
  for (const NotePtr& note : voices->boxes) singers += note->isBfVoice ? 'b' : note->isOpVoice ? 'o' : '?';
  EXPECT_EQ(singers, "bboob");
  EXPECT_EQ(voices->averageBfMidi, (50 + 52 + 70) / 3);
  // Whole numbers: (60 + 65) / 2 is 62.5 and becomes 62.
  EXPECT_EQ(voices->averageOpMidi, 62);

  EXPECT_EQ(voices->GetNextNote(0.9f).size(), 0u);
  // Each call hands out the notes up to and including its time and moves on, so the same time
  // asked again yields none.
  EXPECT_EQ(voices->GetNextNote(1.75f).size(), 2u);
  EXPECT_EQ(voices->GetNextNote(1.75f).size(), 0u);
  voices->SkipVoicesTo(3);
  // Skipping to 3 also drops the note at 3 s itself, which leaves the one at 3.8.
  EXPECT_EQ(voices->GetNextNote(4).size(), 1u);
  voices->SkipVoicesTo(0);
  EXPECT_EQ(voices->GetNextNote(4).size(), 5u);
}
