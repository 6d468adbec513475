/*
 * Carries the result of one play in public fields, which whoever runs the song fills in, and is
 * shared through PlayRecordPtr. Mode and lanes go through methods instead: the mode because a
 * derived record can fix it, the lanes because repeated ones must not count twice.
 */
#pragma once
// How one play of a song went: what achievements and challenges test.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/DateTime.h"
#include "game/basis/GameMode.h"

// The rating of a play, as stored for each song and difficulty.
NAMED_ENUM(RatingLevel, None, Bad, Good, Great, Excellent, Perfect, PerfectGold)
NAMED_ENUM(GameResultType, WIN, LOSE, CHALLENGE_BROKEN)

struct Hits {
  int perfectCount = 0, goodCount = 0, coolCount = 0, badCount = 0, missCount = 0;

  int Total() const { return perfectCount + goodCount + coolCount + badCount + missCount; }
  FIELDS(perfectCount, goodCount, coolCount, badCount, missCount)
};

class PlayRecord {
 public:
  PlayRecord() = default;
  PlayRecord(std::string songId, int week, std::string weekId, DifficultyMode difficulty)
      : difficulty(difficulty), week(week), weekId(std::move(weekId)), songId(std::move(songId)) {}
  virtual ~PlayRecord() = default;

  int score = 0;
  Hits hits;
  int rating = 0;  // 1 to 99
  DateTime date;
  DifficultyMode difficulty = DifficultyMode::easy;
  int week = 0;
  std::string weekId;
  bool clearWeek = false;
  bool tryWeek = false;
  std::string songId;
  float accuracy = 0;  // in percent
  // Starts as true, so a lost play has to clear it.
  bool isWin = true;

  virtual GameMode GetGameMode() const { return gameMode_; }
  void SetGameMode(GameMode mode) { gameMode_ = mode; }
  void AddPressedLane(int lane);
  // Counts different lanes, not presses: lanes 0, 3, 3 and 1 give 3.
  int GetPressedLaneCount() const { return int(pressedLanes_.size()); }
  std::string ToText() const;  // for the log

 private:
  GameMode gameMode_ = GameMode::FreePlay;
  std::vector<int> pressedLanes_;  // each once
};

// Reports the two-player mode whatever SetGameMode has stored, so readers must ask GetGameMode.
class TwoPlayerPlayRecord : public PlayRecord {
 public:
  using PlayRecord::PlayRecord;
  GameMode GetGameMode() const override { return GameMode::TwoVesker; }
};

using PlayRecordPtr = std::shared_ptr<PlayRecord>;
