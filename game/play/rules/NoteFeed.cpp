/*
 * Filters the player's notes by comparing each with what Placed wrote down last, so Placed has to
 * be called for each note that is let through, in order of time.
 */
#include "game/play/rules/NoteFeed.h"

#include "game/basis/GameConfig.h"

bool NoteFeed::IsTooClose(const BoxBaseData& note, bool isSpecial, float gap, float specialGap) const {
  const Lane& lane = lanes[LaneOf(note.note_id)];
  const float start = note.start_time;
  if (start == lane.start) return true;
  if (isSpecial) {
    const auto last = startByTag.find(note.note_tag);
    return last != startByTag.end() && start - last->second < specialGap;
  }
  // A note that would end before the held one does is dropped: with a hold from 10 to 12, one of
  // length 0.5 goes if it starts before 11.5.
  return start - lane.start <= GameConfig::TIME_BETWEEN_2_NOTE_CAN_IGNORE ||
         start < lane.start + lane.length - note.length || start - lastStart < gap;
}

bool NoteFeed::CutsPrevious(const BoxBaseData& note) const {
  const Lane& lane = lanes[LaneOf(note.note_id)];
  return note.IsLongNote() && lane.length > 0 && note.start_time < lane.start + lane.length;
}

bool NoteFeed::ShowsOpponentAt(float start) const {
  return start - lastEnd > GameConfig::MIN_TIME_SHOW_OP_AFTER_MY_NOTE;
}

void NoteFeed::Placed(const BoxBaseData& note, bool isSpecial, Ref<BoxBase> placed) {
  lanes[LaneOf(note.note_id)] = {note.start_time, note.length, placed};
  if (isSpecial) startByTag[note.note_tag] = note.start_time;
  lastStart = note.start_time;
  lastEnd = note.end_time();
}
