/*
 * Prepares a chart's notes for play: maps them by the stage's rules, thins out chords, and marks
 * main notes, turns and drawing order. Notes aren't removed here but marked with isSkip, which
 * later steps respect, so CombineNotes has to come before FindMainNotes and StackNotes if these
 * are to see its choice. The passes count on lists sorted by start time, and on boxes and
 * boxesOriginal matching index by index.
 */
#include "game/play/rules/ChartProcess.h"

#include <algorithm>
#include <map>

#include "engine/core/Random.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/play/notes/NoteMappingData.h"

namespace {

// Notes of one side and tag, by time.
using Kind = std::vector<BoxBaseData*>;

// The keys only view the tags inside the notes, so the notes must outlive the map and keep their
// tags while it is in use. Within a kind the order of the list is kept.
std::map<std::pair<bool, std::string_view>, Kind> ByKind(const NoteList& notes) {
  std::map<std::pair<bool, std::string_view>, Kind> kinds;
  for (const NotePtr& note : notes) kinds[{note->mustHitSection, note->note_tag}].push_back(note.get());
  return kinds;
}

void CombineFrom(const Kind& kind, size_t first, float window) {
  Kind group;
  for (size_t i = first; i < kind.size() && i < first + 4; ++i)
    if (!kind[i]->isSkip && kind[i]->start_time <= kind[first]->start_time + window) group.push_back(kind[i]);
  const int size = int(group.size());
  if (size < 3) return;
  // The upper bound is left out, so one is 0 or 1 and other is 2 or, in a group of four, 2 or 3.
  // The two can never be the same note.
  const int one = Random::Int(0, 2), other = Random::Int(2, size);
  DebugLog::Log("There are " + std::to_string(size) + " boxes at same row, keep box " + std::to_string(one) +
                " " + std::to_string(other));
  for (int i = 0; i < size; ++i) {
    group[i]->isSkip = i != one && i != other;
    group[i]->isCombineNote = true;
  }
}

}  // namespace

void MapNotes(Chart& chart, const NoteMappingData& mapping) {
  for (size_t i = 0; i < chart.boxes.size(); ++i) {
    // Rules are looked up by what was read from the chart, not by what an earlier run made of it;
    // otherwise a second run would map notes that are mapped already.
    const BoxBaseData& read = *chart.boxesOriginal[i];
    if (chart.boxes[i]->isGenerate) continue;
    if (const NoteMappingItem* rule =
            mapping.FindMappingItem(read.note_id, read.note_tag, read.mustHitSection))
      rule->ApplyTo(*chart.boxes[i]);
  }
}

void CombineNotes(Chart& chart, bool playersSide) {
  NoteList open;
  for (const NotePtr& note : chart.boxes)
    if (note->mustHitSection == playersSide && !note->isGenerate) open.push_back(note);
  for (const auto& [name, kind] : ByKind(open)) {
    for (size_t i = 0; i < kind.size(); ++i) {
      if (kind[i]->isSkip || kind[i]->isCombineNote) continue;
      // The window is a number of beats in seconds at the tempo of this moment: at 120 BPM one
      // beat is 0.5 seconds.
      CombineFrom(kind, i, 60 / BpmAt(chart, kind[i]->start_time) * GameConfig::NUM_BEAT_COMBINE_NOTE);
    }
  }
}

void FindMainNotes(NoteList& notes) {
  const float window = GameConfig::MIN_TIME_SHOW_MULTI_NOTE_HIT_FADE_EFFECT;
  for (const NotePtr& note : notes) note->isMainNote = true;
  for (const auto& [name, kind] : ByKind(notes)) {
    std::vector<bool> isDone(kind.size());
    for (size_t i = 0; i < kind.size(); ++i) isDone[i] = kind[i]->isSkip;
    size_t first = 0;  // that may still join a group
    for (const BoxBaseData* note : kind) {
      if (!note->isMainNote) continue;
      // Notes come by time, so what is done or too early for this note is so for the later ones
      // too, and first never has to go back.
      while (first < kind.size() && (isDone[first] || kind[first]->start_time < note->start_time - window))
        ++first;
      std::vector<BoxBaseData*> group;
      for (size_t i = first; i < kind.size() && kind[i]->start_time <= note->start_time + window; ++i) {
        if (isDone[i]) continue;
        isDone[i] = true;
        group.push_back(kind[i]);
      }
      // The note that ends last becomes the main one. On a tie max_element gives the first: of
      // notes that end at 2, 2.5 and 2.5 it is the second.
      const auto main = std::max_element(group.begin(), group.end(), [](const auto* a, const auto* b) {
        return a->end_time() < b->end_time();
      });
      for (auto other = group.begin(); other != group.end(); ++other) (*other)->isMainNote = other == main;
    }
  }
}

void FindTurns(NoteList& notes) {
  for (const bool side : {true, false}) {
    BoxBaseData* last = nullptr;
    int turn = 0;
    for (const NotePtr& note : notes) {
      if (note->mustHitSection != side) continue;
      note->isLastNoteOfTurn = false;
      // Measured from start to start, so the length of a held note doesn't shorten the gap.
      if (last && note->start_time - last->start_time > GameConfig::MIN_TIME_BETWEEN_TWO_TURN) {
        ++turn;
        last->isLastNoteOfTurn = true;
      }
      note->turnIndex = turn;
      last = note.get();
    }
    if (last) last->isLastNoteOfTurn = true;
  }
}

void StackNotes(Chart& chart, float speed) {
  struct {
    const BoxBaseData* next = nullptr;
    int count = 0;
  } lanes[2][4];
  // From the last note back to the first, so that each knows the next one in its lane. Of three
  // that overlap in a row the last gets 0, the middle one 1 and the first 2; a gap starts again at
  // 0.
  for (size_t i = chart.boxes.size(); i-- > 0;) {
    BoxBaseData& note = *chart.boxesOriginal[i];
    if (chart.boxes[i]->isSkip || note.note_id < 0) continue;
    auto& [next, count] = lanes[note.mustHitSection][note.note_id % 4];
    const bool overlaps =
        next && next->start_time * speed - note.start_time * speed < GameConfig::DEFAULT_BOX_SIZE;
    count = overlaps ? count + 1 : 0;
    note.offsetSortingOrder = chart.boxes[i]->offsetSortingOrder = count;
    next = &note;
  }
}

float BpmAt(const Chart& chart, float time) {
  for (const BPMInfo& tempo : chart.listBPMChanged) {
    if (time < tempo.startTime || time > tempo.endTime) continue;
    // A broken tempo range falls back to the chart's own BPM, which also keeps the division below
    // from a length of zero.
    if (tempo.fromBpm < 1 || tempo.toBpm < 1 || tempo.endTime <= tempo.startTime) return float(chart.bpm);
    // Runs evenly through the range: from 100 to 140 BPM between seconds 10 and 20, second 15 has
    // 120.
    return tempo.fromBpm +
           (time - tempo.startTime) * (tempo.toBpm - tempo.fromBpm) / (tempo.endTime - tempo.startTime);
  }
  return float(chart.bpm);
}

float AverageGap(const NoteList& notes) {
  float sum = 0;
  int pairs = 0;
  for (size_t i = 1; i < notes.size(); ++i) {
    // A pair with an id of -1 on either side counts neither in the sum nor in the number of pairs.
    if (notes[i - 1]->note_id == -1 || notes[i]->note_id == -1) continue;
    sum += notes[i]->start_time - notes[i - 1]->start_time;
    ++pairs;
  }
  return pairs ? sum / pairs : 0;
}
