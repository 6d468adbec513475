/*
 * Checks the way of a chart between memory, a JSON file and the game. ChartJsonWriter saves a
 * chart to the fixture's path; ChartJsonReader::Load reads it back in the file's own form, and
 * ReadChart as playable notes. Other tests write texts by hand, good and bad, and check the exact
 * values or messages that come back. Within a test, path and error are reused, so a later step
 * overwrites what an earlier one left there.
 */
#include <cmath>

#include "engine/storage/Files.h"
#include "game/chart/ChartJsonReader.h"
#include "game/chart/ChartJsonWriter.h"
#include "game/chart/ChartReader.h"
#include "tests/game/GameTest.h"

namespace {

struct ChartJson : GameTest {
  std::string path, error;

  void SetUp() override {
    GameTest::SetUp();
    path = Files::Data() + "/chart.json";
  }
  std::string Written() { return Files::Read(path).value_or(""); }
  // Needs a text that Load refuses. The text shown on failure is cut at 80 characters because some
  // inputs run to megabytes.
  std::string ErrorOf(const std::string& text) {
    Files::Write(path, text);
    EXPECT_FALSE(ChartJsonReader::Load(path, error)) << text.substr(0, 80);
    return error;
  }
};

Decimal Number(const char* text) { return Decimal::Parse(text).value(); }

Note Section(int bpm, bool isPlayers, std::vector<SectionNoteEntry> notes) {
  Note section;
  section.bpm = bpm;
  section.mustHitSection = isPlayers;
  section.lengthInSteps = Number("16.9");
  section.sectionNotes.entries = std::move(notes);
  return section;
}

}  // namespace

TEST_F(ChartJson, IsWrittenOnOneLine) {
  ChartJsonReader chart{"Two Beats", 1.5, true, "rival", "hero"};
  chart.sections = {Section(120, true, {{Number("1000.7"), 1, Number("0.99")}, {1500, 5, Number("250.9")}})};
  EXPECT_EQ(ChartJsonWriter(chart).Save(path), "");
  EXPECT_EQ(Written(), Files::Read("tests/walkthrough/written-chart.json"));  // which is also played

  // An unset player1 must come out as null, and a whole speed must keep its fraction, as 1.0. The
  // first save wrote 1.5, so a match also shows that the file was replaced.
  chart.player1.reset();
  chart.speed = 1;
  ChartJsonWriter(chart).Save(path);
  EXPECT_NE(Written().find(R"("player1":null)"), std::string::npos);
  EXPECT_NE(Written().find(R"("speed":1.0})"), std::string::npos);
}

// Late in a long song too.
TEST_F(ChartJson, WrittenNotesArePlayedToTheMillisecond) {
  ChartJsonReader chart{"Long", 1};
  chart.sections = {Section(90, true, {{1, 0, 0}, {1001, 3, 333}}), Section(90, false, {{3599999, 6, 1}})};
  ASSERT_EQ(ChartJsonWriter(chart).Save(path), "");

  const auto again = ChartJsonReader::Load(path, error);
  ASSERT_TRUE(again) << error;
  EXPECT_EQ(again->songName, "Long");
  ASSERT_EQ(again->sections.size(), 2u);
  EXPECT_EQ(again->sections[1].sectionNotes.entries[0].time, 3599999);

  const auto played = ReadChart(Written(), error);
  ASSERT_TRUE(played) << error;
  std::vector<std::vector<int>> notes;
  // Played notes are in seconds, such as 1.001 for 1001, so they are scaled and rounded back
  // before they are compared as whole numbers.
  for (const NotePtr& note : played->boxesOriginal)
    notes.push_back({int(std::lround(note->start_time * 1000)), note->note_id,
                     int(std::lround(note->length * 1000)), note->mustHitSection});
  EXPECT_EQ(notes, (std::vector<std::vector<int>>{{1, 0, 0, 1}, {1001, 3, 333, 1}, {3599999, 6, 1, 0}}));
}

TEST_F(ChartJson, WhatCantBeWrittenLeavesTheOldFile) {
  Files::Write(path, "old");
  ChartJsonReader chart{"Empty"};
  EXPECT_EQ(ChartJsonWriter(chart).Save(path), "the chart has no sections");
  // The number fits a Decimal but is refused as a time; the message gives the index of the
  // section, then that of the note.
  chart.sections = {Section(120, true, {{Number("3e9"), 0, 0}})};
  EXPECT_EQ(ChartJsonWriter(chart).Save(path), "sections[0][0].time is too large: 3000000000");
  EXPECT_TRUE(log.Has("chart.json: sections[0][0].time is too large"));
  EXPECT_EQ(Written(), "old");
}

TEST_F(ChartJson, ReadsExactTimes) {
  const std::string section =
      R"({"lengthInSteps": 16.5, "bpm": 100, "changeBPM": true, "mustHitSection": false,
    "typeOfSection": 2, "sectionNotes": [[500, 2], [500.125, 2, 100, 7]]})";
  // The length of 41 is given because the literal holds two zero bytes, at which a plain C string
  // would end. Load drops them, so the name is read as Song. A change to this literal means
  // counting again.
  Files::Write(path, std::string("\0{\"song\": \"So\0ng\", \"speed\": 3, \"notes\": [", 41) + section + "]}");
  const auto chart = ChartJsonReader::Load(path, error);
  ASSERT_TRUE(chart) << error;
  EXPECT_EQ(chart->songName, "Song");
  EXPECT_EQ(chart->speed, 0);
  const Note& note = chart->sections.at(0);
  EXPECT_EQ(note.lengthInSteps, Number("16.5"));
  EXPECT_TRUE(note.changeBPM);
  // The entry [500, 2] lacks a length and is skipped without an error, so the first one kept is
  // that at 500.125.
  ASSERT_EQ(note.sectionNotes.entries.size(), 1u);
  EXPECT_EQ(note.sectionNotes.entries[0].time, Number("500.125"));
  EXPECT_EQ(note.sectionNotes.entries[0].length, 100);
}

TEST_F(ChartJson, ACountOfSectionsMayLie) {
  Files::Write(path, R"({"song": {"song": "a", "sections": -1}, "notes": []})");
  const auto chart = ChartJsonReader::Load(path, error);
  ASSERT_TRUE(chart) << error;
  EXPECT_TRUE(chart->sections.empty());
}

TEST_F(ChartJson, TellsWhatIsWrong) {
  // Must come before the first ErrorOf, which creates the file.
  EXPECT_FALSE(ChartJsonReader::Load(path, error));
  EXPECT_EQ(error, "File not found");
  const std::string head = R"({"song": "a", "notes": [{"lengthInSteps": 16, "bpm": 1e20)";
  const std::string good = R"({"song": "a", "notes": [{"lengthInSteps": 1, "bpm": 1, "changeBPM": true,
    "mustHitSection": true, "typeOfSection": 0, "sectionNotes": )";
  const std::pair<std::string, std::string> cases[] = {
      {"[]", "the file is no chart"},
      {R"({"song": 5})", "song is no text"},
      {R"({"song": {"song": "a"}})", "notes is no list"},
      {R"({"song": "a", "notes": [5]})", "notes[0] is no section"},
      {R"({"song": "a", "notes": [{}]})", "notes[0].lengthInSteps is no number"},
      {head + "}]}", "notes[0].bpm is too large"},
      {good + "5}]}", "notes[0].sectionNotes is no list"},
      {good + "[5]}]}", "notes[0].sectionNotes[0] is no list"},
      {good + R"([[0, "x", 0]]}]})", "notes[0].sectionNotes[0][1] is no number"},
      {std::string(9 << 20, ' '), "can't be read, or is too big"},
  };
  for (const auto& [text, wanted] : cases) EXPECT_EQ(ErrorOf(text), wanted);
  EXPECT_NE(ErrorOf(good).find("line 2"), std::string::npos) << error;
  // One megabyte is within the size limit that nine exceed, so here it is the nesting that is
  // refused.
  EXPECT_NE(ErrorOf(std::string(1 << 20, '[')).find("too deep"), std::string::npos) << error;
}
