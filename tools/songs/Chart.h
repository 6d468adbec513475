#pragma once
// The notes to play and what the stage does, out of a score.

#include <string>
#include <vector>

#include "tools/songs/Score.h"

enum class Difficulty { Easy, Normal, Hard, Hell };
constexpr int kDifficulties = 4;

struct ChartNote {
  double time, length;  // seconds; no length for a tap
  int lane;             // 0 left, 1 down, 2 up, 3 right
  int key;
  bool fox;
  std::string tag;
  int bar;
  bool isBands = false;  // heard from the band, not from a singer
};

// In order of time. Every note is heard, except for hazards ("hurt").
std::vector<ChartNote> MakeChart(const Score& score, Difficulty difficulty);
std::string ChartText(const Score& score, Difficulty difficulty);
// All that is sung, at its full length.
std::string VoicesText(const Score& score);
// A template for the stage map to take in: the timed events, and what they and hazards do.
std::string EventsText(const Score& score);

extern const char* const kChartSuffixes[kDifficulties];  // by difficulty
