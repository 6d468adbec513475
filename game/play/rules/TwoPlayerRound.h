#pragma once
// The match of two players on one screen.

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "game/foundation/activity/PlayRecord.h"
#include "game/play/rules/TouchGrade.h"

class LevelData;
class Sprite;
struct GifFaces;

// What both sides of a chart are worth, and how that is made even. A long note counts as several units.
struct ChartNoteTotals {
  int totalUnits = 0;
  int totalNotes = 0;
  int playerUnits = 0;
  int playerNotes = 0;
  int opponentUnits = 0;
  int opponentNotes = 0;
  float playerMultiplier = 1;
  float opponentMultiplier = 1;

  static ChartNoteTotals Of(const LevelData& chart);
};

class PlayStatistics {
 public:
  PlayStatistics() = default;
  PlayStatistics(int number, int totalUnits, int noteCount, Ref<Sprite> avatar, float scoreMultiplier);

  std::string playerName;  // "Player 1"
  std::string shortName;   // "P1"
  Ref<Sprite> avatar;
  int totalUnits = 0;
  int noteCount = 0;
  Hits hits;
  int hitCount = 0;  // in units
  float unitHealth = 0;
  float noteWeight = 0;
  int score = 0;
  int combo = 0;
  float scoreMultiplier = 1;

  void RegisterHit(int units, TouchGrade grade);
  void RegisterMiss();
  int GetBaseScore() const;
  float GetHitPercent() const;
  float GetPerfectPercent() const;
  std::string ToText() const;
};

NAMED_ENUM(TwoPlayerOutcome, Draw, FirstPlayerWin, SecondPlayerWin)

struct TwoPlayerRound {
  PlayStatistics firstPlayer;
  PlayStatistics secondPlayer;
  TwoPlayerOutcome result = TwoPlayerOutcome::Draw;
  std::vector<std::shared_ptr<const GifFaces>> faces = {};  // whose avatars would be gone with the stage

  void DecideResult();
  float GetBalance() const;  // where the bar between them stands
};
