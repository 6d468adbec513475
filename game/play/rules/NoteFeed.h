#pragma once
// Which notes of a chart come to the screen: those of the player that are too close to another are left out,
// and the opponent's don't show while the player is busy.

#include <array>
#include <map>
#include <string>

#include "engine/core/Ref.h"
#include "game/chart/ChartRecords.h"

class BoxBase;

struct NoteFeed {
  struct Lane {
    float start = -10, length = -10;
    Ref<BoxBase> note;
  };

  // The player's notes that were placed last.
  std::array<Lane, 4> lanes;
  std::map<std::string, float> startByTag;  // of special ones
  float lastStart = -10, lastEnd = -10;

  // Gaps in seconds; a special note keeps one to those of its own kind only.
  bool IsTooClose(const BoxBaseData& note, bool isSpecial, float gap, float specialGap) const;
  // Is the lane still held when it begins? Then that note has to end there.
  bool CutsPrevious(const BoxBaseData& note) const;
  bool ShowsOpponentAt(float start) const;
  void Placed(const BoxBaseData& playersNote, bool isSpecial, Ref<BoxBase> placed);
};

// -1 in a chart counts as the first.
constexpr int LaneOf(int noteId) { return noteId > 0 ? noteId % 4 : 0; }
