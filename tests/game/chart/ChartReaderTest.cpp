/*
 * Checks how ReadChart turns two forms of text into one Chart: the short form, with times in
 * seconds and notes inside tracks, and the section form, with times in milliseconds and notes as
 * plain lists. Read parses a text that must succeed, and the Text functions turn notes and tempos
 * into lines, so that a failure shows whole records. Texts that can't be played go to ReadChart
 * directly, which must return nothing and say what is wrong.
 */
#include "game/chart/ChartReader.h"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/storage/Files.h"
#include "game/basis/GameConfig.h"

namespace {

// A failure is reported but does not end the test; the empty Chart spares the caller a check.
Chart Read(const std::string& text) {
  std::string error;
  auto chart = ReadChart(text, error);
  EXPECT_EQ(error, "");
  return chart ? std::move(*chart) : Chart();
}

std::string Text(const BoxBaseData& note) {
  std::ostringstream text;
  text << note.start_time << " id " << note.note_id << (note.mustHitSection ? " player" : " opponent")
       << (note.gfSection ? " companion" : "") << " holds " << note.length << " tag '" << note.note_tag
       << "' midi " << note.midi << " bpm " << note.bpm;
  return text.str();
}

std::string Text(const BPMInfo& tempo) {
  std::ostringstream text;
  text << tempo.startTime << " to " << tempo.endTime << ": " << tempo.fromBpm << " > " << tempo.toBpm
       << ", steps " << tempo.curStepAtStartTime << " to " << tempo.curStepAtEndTime << ", beats "
       << tempo.curBeatAtStartTime << " to " << tempo.curBeatAtEndTime;
  return text.str();
}

std::vector<std::string> NotesOf(const Chart& chart) {
  std::vector<std::string> all;
  for (const NotePtr& note : chart.boxesOriginal) all.push_back(Text(*note));
  return all;
}

std::vector<std::string> TemposOf(const Chart& chart) {
  std::vector<std::string> all;
  for (const BPMInfo& tempo : chart.listBPMChanged) all.push_back(Text(tempo));
  return all;
}

using Lines = std::vector<std::string>;

}  // namespace

// Short and spelled-out keys may be mixed, even within one list. Notes are sorted by start time,
// and the two at 0.5 keep their order from the text. An id that is no number becomes 0, a numeric
// tag becomes text and a missing bpm shows as -1. The list nested inside the first note adds no
// note of its own.
TEST(ChartReader, ShortForm) {
  const Chart chart = Read(R"({
    "c1": 3, "e1": 9, "bpm": 100, "speed_offset": 0.5, "a1": "ann", "g1": [
      { "b1": 0, "o1": [
        [ { "h1": 6, "f1": true, "b1": 2.5, "n1": 0.75, "q1": "a1", "midi": 60, "o1": [{ "h1": 1 }] },
          { "note_id": 1, "start_time": 0.5, "note_tag": 7 } ],
        [ { "b1": 1, "h1": "x", "q1": "note1", "bpm": 150 } ] ] },
      { "notes": [ [ { "h1": 3, "b1": 0.5, "f1": true } ] ] } ] })");
  EXPECT_EQ(NotesOf(chart), (Lines{"0.5 id 1 opponent holds 0 tag '7' midi 0 bpm -1",
                                   "0.5 id 3 player holds 0 tag '' midi 0 bpm -1",
                                   "1 id 0 opponent holds 0 tag 'note1' midi 0 bpm 150",
                                   "2.5 id 6 player holds 0.75 tag 'singer' midi 60 bpm -1"}));
  EXPECT_EQ(chart.minLength, 3);
  // Taken from the text, which says 9 although four notes were read; the section form below counts
  // its notes instead.
  EXPECT_EQ(chart.numNote, 9);
  EXPECT_EQ(chart.bpm, 100);
  EXPECT_EQ(chart.offsetSpeed, 0.5f);
}

// The tempo change stands in a section without notes, so it passes to the next note in the text,
// the one at 4000, and not to the one at 3500, which comes earlier only after sorting. Fractions
// of a bpm are cut off: 157.5 gives 157. Without a fifth value a note takes its id as midi, and
// the companion flag reaches id 2 but not id 6 of the same section.
TEST(ChartReader, Sections) {
  const Chart chart = Read(R"({ "song": { "song": "Night On Air", "bpm": 130.9, "speed": 1.4, "gf": "owl",
    "needsVoices": true, "notes": [
      { "mustHitSection": true, "gfSection": true, "sectionNotes": [[1500, 6, 250.5], [1000, 2, 0, "hurt"]] },
      { "mustHitSection": false, "changeBPM": true, "bpm": 157.5 },
      { "sectionNotes": [[4000, 1, 0, "", 64], [4000], [3500, 0, 0, null]] } ] } })");
  EXPECT_EQ(NotesOf(chart), (Lines{"1 id 2 player companion holds 0 tag 'hurt' midi 2 bpm -1",
                                   "1.5 id 6 player holds 0.2505 tag '' midi 6 bpm -1",
                                   "3.5 id 0 opponent holds 0 tag 'null' midi 0 bpm -1",
                                   "4 id 1 opponent holds 0 tag '' midi 64 bpm 157",
                                   "4 id 0 opponent holds 0 tag '' midi 0 bpm -1"}));
  EXPECT_EQ(chart.numNote, 5);
  EXPECT_EQ(chart.bpm, 130);
  // A speed of 1 is the zero point, so 1.4 leaves 0.4 of the default box speed.
  EXPECT_FLOAT_EQ(chart.offsetSpeed, 0.4f * GameConfig::DEFAULT_BOX_SPEED);
  EXPECT_EQ(chart.level.song.song, "night-on-air");
  EXPECT_EQ(chart.level.song.gfVersion, "owl");
  EXPECT_EQ(chart.level.song.needsVoices, "true");
}

// In the short form, steps are counted at the tempo that a stretch starts from: 4 seconds at 60
// bpm are 4 beats or 16 steps, then 4 seconds at 120 bpm add 8 beats or 32 steps, which gives 48.
// Without a bpm in the text the count uses 120, though fromBpm shows 0.
TEST(ChartReader, Tempos) {
  struct Case {
    const char* text;
    int bpm;
    Lines tempos;
  };
  // In the section form, steps are counted at toBpm, and a section lasts 4 beats unless
  // sectionBeats differs. In the longest case the first section takes 4 seconds at 60 bpm. The
  // next three run at 120, since a repeated tempo and a bpm of 0 change nothing: 1 + 2 + 2
  // seconds, so the stretch ends at 9. Its 5 seconds hold 10 beats, which leads to beat 14 and
  // step 56.
  const Case cases[] = {
      // The short form: a note's tempo is that of the stretch which it ends.
      {R"({"bpm": 60, "track_1": [{"notes": [[{"start_time": 1}]]}]})", 60, {}},
      {R"({"bpm": 60, "track_1": [{"notes": [[{"start_time": 4, "bpm": 120}]]}]})",
       60,
       {"0 to 4: 60 > 120, steps 0 to 16, beats 0 to 4",
        "4 to 999999: 120 > 120, steps 16 to 999999, beats 4 to 999999"}},
      {R"({"bpm": 60, "track_1": [{"notes": [[{"start_time": 8, "bpm": 90}, {"start_time": 4, "bpm": 120}]]}]})",
       60,
       {"0 to 4: 60 > 120, steps 0 to 16, beats 0 to 4", "4 to 8: 120 > 90, steps 16 to 48, beats 4 to 12",
        "8 to 999999: 90 > 90, steps 48 to 999999, beats 12 to 999999"}},
      {R"({"track_1": [{"notes": [[{"start_time": 4, "bpm": 60}]]}]})",
       120,
       {"0 to 4: 0 > 60, steps 0 to 32, beats 0 to 8",
        "4 to 999999: 60 > 60, steps 32 to 999999, beats 8 to 999999"}},
      // Sections: each change begins with its section.
      {R"({"song": {"bpm": 60, "notes": [{"sectionNotes": [[0]]}, {}]}})", 60, {}},
      {R"({"song": {"bpm": 60, "notes": [{"sectionNotes": [[0]]}, {"changeBPM": true, "bpm": 120, "sectionBeats": 2},
          {"changeBPM": true, "bpm": 120}, {"changeBPM": true, "bpm": 0}, {"changeBPM": true, "bpm": 240}]}})",
       60,
       {"0 to 4: 0 > 60, steps 0 to 16, beats 0 to 4", "4 to 9: 60 > 120, steps 16 to 56, beats 4 to 14",
        "9 to 10: 120 > 240, steps 56 to 999999, beats 14 to 999999"}},
      {R"({"song": {"notes": [{"sectionNotes": [[0]], "changeBPM": true, "bpm": 60}]}})",
       120,
       {"0 to 4: 0 > 60, steps 0 to 999999, beats 0 to 999999"}},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.text);
    const Chart chart = Read(test.text);
    EXPECT_EQ(chart.bpm, test.bpm);
    EXPECT_EQ(TemposOf(chart), test.tempos);
  }
}

TEST(ChartReader, WhatIsNoChartSaysWhere) {
  // Makes 30001 notes in well-formed JSON, so that their number is the one reason for refusal.
  const std::string manyNotes = [] {
    std::string text = R"({"song": {"notes": [{"sectionNotes": [[1])";
    for (int i = 0; i < 30'000; ++i) text += ",[1]";
    return text + "]}]}}";
  }();
  // The wanted text is a part of the message. A list that holds the word sectionNotes is treated
  // as the section form, so its error speaks of song.notes. Some unusable items, such as a
  // negative id, are skipped, and the text fails because nothing playable is left.
  const std::pair<std::string, const char*> cases[] = {
      {"", "line 1"},
      {"<html>Not found</html>", "line 1"},
      {"{}", "track_1 is no list"},
      {R"({"track_1": [{"notes": [[], [{}, 5]]}]})", "track_1[0].notes[1][1] is no note"},
      {R"({"track_1": [{}, {"notes": [{}]}]})", "track_1[1].notes[0] is no list"},
      {R"({"bpm": 120, "track_1": [{"notes": "x"}]})", "track_1[0].notes is no list"},
      {R"(["sectionNotes"])", "song.notes is no list"},
      {R"({"song": {"notes": [{"sectionNotes": []}, 5]}})", "song.notes[1] is no section"},
      {R"({"song": {"notes": [{"sectionNotes": [[1000, 2, 0], "x"]}]}})",
       "song.notes[0].sectionNotes[1] is no note"},
      {R"({"song": {"notes": [{"sectionNotes": [[1e300, 2, 0]]}]}})", "sectionNotes[0] is out of time"},
      {R"({"song": {"notes": [{"sectionNotes": [], "sectionBeats": 2000000000}]}})",
       "song.notes[0] lasts 2000000000 beats"},
      {R"({"bpm": 120, "track_1": ["x"]})", "no note that can be played"},
      {R"({"song": {"notes": [{"sectionNotes": [["a", "b", "c"], [], [900, -1, 0]]}]}})",
       "no note that can be played"},
      {manyNotes, "too many notes"},
      {std::string(9 << 20, '['), "too big"},
  };
  for (const auto& [text, wanted] : cases) {
    SCOPED_TRACE(text.substr(0, 100));
    std::string error;
    EXPECT_FALSE(ReadChart(text, error));
    EXPECT_NE(error.find(wanted), error.npos) << error;
  }
}

TEST(ChartReader, TheGamesOwnCharts) {
  int charts = 0;
  for (const std::string& name : Files::List("assets/Level")) {
    if (name.ends_with("-events.json")) continue;
    SCOPED_TRACE(name);
    const Chart chart = Read(Files::Read("assets/Level/" + name).value_or(""));
    EXPECT_GT(chart.boxesOriginal.size(), 20u);
    EXPECT_GE(chart.bpm, 60);
    for (const NotePtr& note : chart.boxesOriginal) EXPECT_TRUE(note->note_id >= 0 && note->note_id < 4);
    ++charts;
  }
  // Without this, an empty listing would pass.
  EXPECT_GE(charts, 3);
}
