/*
 * Checks the functions that prepare a chart for play or measure it, one test for each. Make builds
 * a chart from notes described by At, the function under test runs over it, and All pulls one
 * field out of the notes so that a whole list is compared at once. The expected lists go by
 * position, so a note put into a chart needs its value in each list of that test.
 */
#include "game/play/rules/ChartProcess.h"

#include <gtest/gtest.h>

#include "game/basis/GameConfig.h"
#include "game/play/notes/NoteMappingData.h"

namespace {

// A note of the player, unless told otherwise.
BoxBaseData At(float time, int id = 0, const char* tag = "", bool isPlayers = true, float length = 0) {
  BoxBaseData note;
  note.start_time = time;
  note.note_id = id;
  note.note_tag = tag;
  note.mustHitSection = isPlayers;
  note.length = length;
  return note;
}

// Notes are copied once for each list, so a function that changes those in boxes can't touch what
// stands in boxesOriginal.
Chart Make(const std::vector<BoxBaseData>& notes) {
  Chart chart;
  for (const BoxBaseData& note : notes) {
    chart.boxesOriginal.push_back(std::make_shared<BoxBaseData>(note));
    chart.boxes.push_back(std::make_shared<BoxBaseData>(note));
  }
  return chart;
}

template <class T>
std::vector<T> All(const NoteList& notes, T BoxBaseData::*field) {
  std::vector<T> values;
  for (const NotePtr& note : notes) values.push_back((*note).*field);
  return values;
}

}  // namespace

TEST(ChartProcess, TheFirstRuleThatFitsMapsANote) {
  // The results show how rules read: -2 fits any id and keeps it as a new one; side 0 fits both, 1
  // the opponent, 2 the player; a new side of 0 changes nothing, -1 skips the note.
  NoteMappingData mapping;
  //               id, new id, tag, new tag, side, new side
  mapping.list = {{2, 3, "", "ice", 1, 0},  // only the opponent's
                  {-2, -2, "", "fire", 0, 1},
                  {-2, -2, "gone", "", 0, -1},
                  {0, 1, "plain", "", 2, 2}};
  // This rule wins over the list: the third note, the opponent's id 1, would fit "fire" too, but
  // becomes id 0 with "rain" on the player's side.
  mapping.listRuntime = {{1, 0, "", "rain", 0, 2}};
  Chart chart = Make({At(0, 2), At(1, 2, "", false), At(2, 1, "", false), At(3, 5, "gone"), At(4, 0, "plain"),
                      At(5, 0, "other"), At(6, 2)});
  // Once marked as generated, the note keeps its empty tag, though it is like the first one, which
  // gets "fire".
  chart.boxes[6]->isGenerate = true;
  for (int run = 0; run < 2; ++run) {  // a second run starts from what was read
    MapNotes(chart, mapping);
    EXPECT_EQ(All(chart.boxes, &BoxBaseData::note_id), (std::vector<int>{2, 3, 0, 5, 1, 0, 2}));
    EXPECT_EQ(All(chart.boxes, &BoxBaseData::note_tag),
              (std::vector<std::string>{"fire", "ice", "rain", "", "", "other", ""}));
    EXPECT_EQ(All(chart.boxes, &BoxBaseData::mustHitSection),
              (std::vector<bool>{false, false, true, true, true, true, true}));
    EXPECT_EQ(All(chart.boxes, &BoxBaseData::isSkip),
              (std::vector<bool>{false, false, false, true, false, false, false}));
  }
}

TEST(ChartProcess, NotesFourToSevenChangeSides) {
  NoteMappingData mapping;
  mapping.isConvertOpToBfId4_7 = false;
  // The ids 4 and 7 are the edges of the range, 3 and 8 lie just outside; the opponent's 5 shows
  // that nothing comes back in exchange.
  for (const auto& [id, wasPlayers, isPlayers] :
       {std::tuple(3, true, true), {4, true, false}, {7, true, false}, {8, true, true}, {5, false, false}}) {
    BoxBaseData note = At(0, id, "", wasPlayers);
    mapping.ConvertNoteSide(note);
    EXPECT_EQ(note.mustHitSection, isPlayers) << id;
  }
}

TEST(ChartProcess, OfThreeNotesTogetherTwoStay) {
  // At 120 a minute, notes within 0.18 s count as together.
  Chart chart = Make({At(1), At(1), At(1, 1, "ice"), At(1.1f), At(1, 0, "", false), At(1, 1, "", false),
                      At(1, 2, "", false), At(3), At(3.1f), At(3.2f)});
  // The note at 1.1 was written before the opponent's at 1. A stable sort keeps notes of one
  // moment in their written order, so the outcome is the same with any library.
  std::stable_sort(chart.boxes.begin(), chart.boxes.end(),
                   [](const NotePtr& a, const NotePtr& b) { return a->start_time < b->start_time; });
  CombineNotes(chart, true);
  int kept = 0, combined = 0;
  for (const NotePtr& note : chart.boxes) {
    // The last three span 0.2 s, more than 0.18, and stay single, as do tagged and opponent's
    // notes. That leaves the player's at 1, 1 and 1.1 to be counted.
    if (note->start_time > 2 || !note->mustHitSection || note->note_tag != "") {
      EXPECT_FALSE(note->isSkip || note->isCombineNote) << note->start_time;
      continue;
    }
    kept += !note->isSkip;
    combined += note->isCombineNote;
    EXPECT_FALSE(note->isSkip && note->start_time > 1);  // the third one stays in any case
  }
  EXPECT_EQ(kept, 2);
  EXPECT_EQ(combined, 3);
}

TEST(ChartProcess, TheNoteThatLastsLongestIsTheMainOne) {
  // The note at 1.05 lasts 1 s and so leads the earlier one at 1, which lasts 0. Of the equal pair
  // at 2 the first leads.
  Chart chart = Make({At(1), At(1.05f, 1, "", true, 1), At(1.07f, 2), At(1.07f, 0, "ice"),
                      At(1.07f, 0, "", false), At(1.1f, 3), At(2, 0), At(2, 1)});
  chart.boxes[2]->isSkip = true;
  FindMainNotes(chart.boxes);
  // The fourth is too far from the first; the second, which leads, takes it into a group of its own.
  EXPECT_EQ(All(chart.boxes, &BoxBaseData::isMainNote),
            (std::vector<bool>{false, true, true, true, true, true, true, false}));
}

TEST(ChartProcess, TurnsEndWithAPause) {
  // The 1.9 s from 2.5 to 4.4 part the turns, the 1 s from 1 to 2 doesn't. Each side has its own
  // last note in a turn.
  Chart chart = Make({At(1), At(2, 0, "", false), At(2.5f), At(4.4f, 0, "", false), At(5)});
  FindTurns(chart.boxes);
  EXPECT_EQ(All(chart.boxes, &BoxBaseData::turnIndex), (std::vector<int>{0, 0, 0, 1, 1}));
  EXPECT_EQ(All(chart.boxes, &BoxBaseData::isLastNoteOfTurn),
            (std::vector<bool>{false, true, true, true, true}));
}

TEST(ChartProcess, OverlappingNotesAreStacked) {
  // At speed 10 a note is as long as 0.16 s.
  Chart chart = Make({At(1), At(1.1f), At(1.15f, 1), At(1.2f, 4), At(1.2f, 0, "", false), At(1.4f)});
  // Ids 0 and 4 share a lane. The note at 1.1 overlaps the one at 1.2 and gets 1; the note at 1
  // overlaps that at 1.1 and gets one more, 2.
  StackNotes(chart, 10);
  EXPECT_EQ(All(chart.boxes, &BoxBaseData::offsetSortingOrder), (std::vector<int>{2, 1, 0, 0, 0, 0}));
}

TEST(ChartProcess, BpmSlidesWithinAStretch) {
  Chart chart;
  chart.bpm = 100;
  EXPECT_EQ(BpmAt(chart, 5), 100);
  // Halfway from 4 to 8 the tempo is halfway from 100 to 200. Past the end the chart's own 100
  // counts again, not the 200 just reached.
  chart.listBPMChanged = {{0, 4, 0, 100}, {4, 8, 100, 200}};
  for (const auto& [time, bpm] :
       {std::pair(1.f, 100.f), {4.f, 100.f}, {6.f, 150.f}, {8.f, 200.f}, {9.f, 100.f}})
    EXPECT_EQ(BpmAt(chart, time), bpm) << time;
}

TEST(ChartProcess, AverageGap) {
  EXPECT_EQ(AverageGap({}), 0);
  EXPECT_EQ(AverageGap(Make({At(3)}).boxes), 0);
  // The gaps of 1 and 0.5 make 0.75; the way past the note with id -1 to 9 doesn't count.
  EXPECT_FLOAT_EQ(AverageGap(Make({At(1), At(2), At(2.5f), At(8, -1), At(9)}).boxes), 0.75f);
}
