#include "game/play/rules/NoteClock.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <string>

namespace {

constexpr float kFrame = 1 / 60.f;

// Stands in for the music: it is started when the lead-in ends, heard a little later, and goes on by itself.
struct Play {
  static constexpr float kDelay = 0.03f;

  NoteClock clock;
  float heard = 0;
  float silence = 0;  // until it is heard
  bool isPlaying = false;

  Play() {
    clock.boxSpeed = 6.25f;
    clock.distanceMoving = 9.5f;
  }
  void Begin(float start) {
    clock.Begin(start);
    heard = start;
    isPlaying = false;
  }
  void Step() {
    if (isPlaying) {
      heard += std::max(0.f, kFrame - silence);
      silence = std::max(0.f, silence - kFrame);
    }
    clock.Step(kFrame, heard);
    if (!isPlaying && clock.LeadInLeft() <= kDelay) {
      heard = clock.MusicStart(kDelay);
      silence = kDelay;
      isPlaying = true;
    }
  }
  void StepTo(float position) {
    while (clock.Position() < position) Step();
  }
};

}  // namespace

// Whatever happens in mid-song, a note is on the line within a frame of its time in the music.
TEST(NoteClock, NotesMeetTheLineWithTheMusic) {
  struct Case {
    std::string what;
    float start, until;  // of the play; when it happens
    std::function<void(Play&)> happens;
  };
  const auto jump = [](float to) { return [to](Play& play) { play.clock.SeekTo(play.heard = to); }; };
  const auto rollBack = [](Play& play) {
    play.clock.RollBack(2);
    play.heard = play.clock.MusicTime();
    play.isPlaying = false;
  };
  const auto speed = [](float to) { return [to](Play& play) { play.clock.boxSpeed = to; }; };
  const Case cases[] = {
      {"nothing", 0, 5, [](Play&) {}},
      {"another start", 30, 32, [](Play&) {}},
      {"seek on", 0, 5, jump(12)},
      {"seek back", 0, 20, jump(3)},
      {"seek in the lead-in", 0, -1, jump(3)},
      {"revival", 0, 20, rollBack},
      {"revival in the first second", 0, 1, rollBack},
      {"revival right after another start", 30, 30.5f, rollBack},
      {"twice the speed", 0, 5, speed(12.5f)},
      {"half the speed in the lead-in", 0, -1, speed(3.125f)},
      {"the line moves", 0, 5, [](Play& play) { play.clock.distanceMoving -= 1; }},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.what);
    Play play;
    play.Begin(test.start);
    play.StepTo(test.until);
    test.happens(play);

    const float hitTime = play.clock.MusicTime() + 1.2f;
    float before = play.clock.Position();
    while (play.clock.DistanceToLine(hitTime) > 0) {
      play.Step();
      // Notes run evenly, also from the lead-in into the music.
      EXPECT_NEAR(play.clock.Position() - before, kFrame, 1e-4f);
      before = play.clock.Position();
    }
    EXPECT_TRUE(play.isPlaying);
    EXPECT_NEAR(play.heard, hitTime, kFrame);
  }
}

TEST(NoteClock, ARollBackEndsAtTheStartAndBringsAWholeLeadIn) {
  NoteClock clock;
  clock.Begin(30);
  EXPECT_EQ(clock.elapsedPlayTime(), 0);
  while (clock.LeadInLeft() > 0) clock.Step(kFrame, 30);
  clock.Step(kFrame, 30.5f);
  clock.RollBack(2);
  EXPECT_EQ(clock.MusicTime(), 30);
  EXPECT_EQ(clock.LeadInLeft(), clock.timeMoving());
  // A song that was sought back to before its start goes on from there.
  clock.SeekTo(10);
  clock.RollBack(2);
  EXPECT_EQ(clock.MusicTime(), 10);
}

// A note comes into view when the clock reaches its time, at the distance that notes have to go.
TEST(NoteClock, NotesComeIntoViewAtTheTop) {
  NoteClock clock;
  clock.boxSpeed = 5;
  clock.distanceMoving = 8;
  clock.Begin(0);
  clock.SeekTo(40);
  EXPECT_NEAR(clock.DistanceToLine(clock.noteClock()), 8, 1e-4f);
}
