/*
 * Checks how notes are thinned out on their way to the stage. A NoteFeed remembers what was
 * placed, and its answers about the next note depend on that: whether it is too close, whether it
 * cuts a hold short, and whether the opponent's notes may show. Each case therefore builds its own
 * history first.
 */
#include "game/play/rules/NoteFeed.h"

#include <gtest/gtest.h>

namespace {

struct Placed {
  float start, length = 0;
  int id = 0;
  const char* tag = "";
};

BoxBaseData NoteOf(const Placed& placed) {
  BoxBaseData note;
  note.mustHitSection = true;
  note.start_time = placed.start;
  note.length = placed.length;
  note.note_id = placed.id;
  note.note_tag = placed.tag;
  return note;
}

NoteFeed After(std::initializer_list<Placed> notes) {
  NoteFeed feed;
  // The first character of the tag tells the feed whether a note is special.
  for (const Placed& each : notes) feed.Placed(NoteOf(each), *each.tag, nullptr);
  return feed;
}

TEST(NoteFeed, LeavesOutNotesThatAreTooClose) {
  const struct {
    const char* what;
    NoteFeed before;
    Placed note;
    float gap, specialGap;
    bool tooClose;
  } cases[] = {
      {"the first one", {}, {0}, 0.2f, 0.2f, false},
      {"the same lane at once", After({{1}}), {1.005f}, -1, -1, true},
      {"the same lane later", After({{1}}), {1.1f}, -1, -1, false},
      {"a chord", After({{1}}), {1, 0, 1}, -1, -1, false},
      {"a chord where gaps are asked for", After({{1}}), {1, 0, 1}, 0.2f, -1, true},
      {"within a hold of the lane", After({{1, 2}}), {1.5f, 0.5f, 4}, -1, -1, true},
      {"beyond its end", After({{1, 2}}), {1.5f, 2}, -1, -1, false},
      {"a special one beside plain ones", After({{1}}), {1.05f, 0, 1, "Star"}, 0.2f, 0.2f, false},
      {"a special one after its like", After({{1, 0, 0, "Star"}}), {1.1f, 0, 1, "Star"}, -1, 0.2f, true},
      {"a special one on another", After({{1, 0, 0, "Star"}}), {1, 0, 0, "Urchin"}, -1, -1, true},
  };
  // A gap of -1 asks for none, but notes at nearly the same time in a lane still clash. Id 4 is
  // lane 0 again: its hold ends at 2, within the one that lasts until 3.
  for (const auto& [what, before, note, gap, specialGap, tooClose] : cases)
    EXPECT_EQ(before.IsTooClose(NoteOf(note), *note.tag, gap, specialGap), tooClose) << what;
}

TEST(NoteFeed, AHoldEndsWhereTheNextOneOfItsLaneBegins) {
  const NoteFeed feed = After({{1, 2}});
  // The new hold lasts until 4, beyond the old end at 3, so the old one gives way.
  EXPECT_TRUE(feed.CutsPrevious(NoteOf({2, 2})));
  EXPECT_FALSE(feed.CutsPrevious(NoteOf({2, 2, 1}))) << "another lane";
  EXPECT_FALSE(feed.CutsPrevious(NoteOf({3, 2}))) << "it is over";
  EXPECT_FALSE(feed.CutsPrevious(NoteOf({2}))) << "a tap";
}

TEST(NoteFeed, TheOpponentsNotesShowOnlyWhileThePlayerRests) {
  const NoteFeed feed = After({{1, 2}});
  // The hold ends at 3, and half a second of rest must follow.
  EXPECT_FALSE(feed.ShowsOpponentAt(3.5f));
  EXPECT_TRUE(feed.ShowsOpponentAt(3.51f));
  EXPECT_TRUE(NoteFeed().ShowsOpponentAt(0));
}

}  // namespace
