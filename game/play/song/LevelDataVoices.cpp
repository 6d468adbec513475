// Notes that the characters sing with voices of their own.

#include <algorithm>
#include <cstdint>

#include "game/catalogue/songs/LevelController.h"
#include "game/play/song/LevelData.h"

namespace {

// Whole-number mean, cut toward zero: 60, 61 and 61 give 182 / 3 = 60. Without notes it is 0.
class Average {
 public:
  void Add(int midi) {
    sum_ += midi;
    ++count_;
  }
  int Get() const { return count_ ? int(sum_ / count_) : 0; }

 private:
  int64_t sum_ = 0;
  int count_ = 0;
};

}  // namespace

void LevelData::PrepareVoiceData(const Chart& chart, float beatsBefore, float beatsAfter) {
  const float before = chart.TimePerBeat() * beatsBefore, after = chart.TimePerBeat() * beatsAfter;
  const bool isSwapped = LevelController::ins && LevelController::ins->isSwapCharacter;
  for (const NotePtr& played : chart.boxes) {
    const bool isBf = played->mustHitSection != isSwapped;
    played->isBfVoice = isBf;
    played->isOpVoice = !isBf;
    auto sung = std::upper_bound(boxes.begin(), boxes.end(), played->start_time - before,
                                 [](float time, const NotePtr& note) { return time < note->start_time; });
    for (; sung != boxes.end() && (*sung)->start_time < played->start_time + after; ++sung) {
      BoxBaseData& note = **sung;
      (isBf ? note.isBfVoice : note.isOpVoice) = true;
      note.isMapped = true;
    }
  }

  Average bf, op;
  bool isBf = true, isOp = false;  // whoever sang last sings on
  for (const NotePtr& note : boxes) {
    if (!note->isBfVoice && !note->isOpVoice) {
      note->isBfVoice = isBf;
      note->isOpVoice = isOp;
    }
    isBf = note->isBfVoice;
    isOp = note->isOpVoice;
    if (isBf) bf.Add(note->midi);
    if (isOp) op.Add(note->midi);
  }
  averageBfMidi = bf.Get();
  averageOpMidi = op.Get();
}

NoteList LevelData::GetNextNote(float time) {
  NoteList due;
  // Notes marked isGenerate are passed over. The index moves on to each note handed out, so the
  // next call starts behind it.
  for (size_t i = lastVoiceNoteIndex + 1; i < boxes.size() && boxes[i]->start_time <= time; ++i) {
    if (boxes[i]->isGenerate) continue;
    due.push_back(boxes[i]);
    lastVoiceNoteIndex = int(i);
  }
  return due;
}

void LevelData::SkipVoicesTo(float time) {
  lastVoiceNoteIndex = -1;
  for (const NotePtr& note : boxes) {
    note->isGenerate = note->start_time <= time;
    // Counting up from -1 gives the index of the last skipped note: starts of 1, 2 and 3 with time
    // 2 give 1, so index 2 is next.
    lastVoiceNoteIndex += note->isGenerate;
  }
}

void LevelData::CaculateMidi() {
  Average bf, op;
  for (const NotePtr& note : boxes) {
    (note->mustHitSection ? bf : op).Add(note->midi);
    // The remainder is the lane: midi 62 gives 2.
    note->note_id = note->midi % 4;
  }
  averageBfMidi = bf.Get();
  averageOpMidi = op.Get();
}
