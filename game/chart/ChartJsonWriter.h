#pragma once

#include <string>
#include <utility>

#include "game/chart/ChartJsonReader.h"

// Writes a chart as the game plays it: { "song": { …, "notes": [section, …] }, "notes": [section, …] }, on
// one line without blanks, ahead of its sections an empty one.
class ChartJsonWriter {
 public:
  explicit ChartJsonWriter(ChartJsonReader chart) : chart_(std::move(chart)) {}

  // What went wrong, which the log tells too; empty if all was good. The old file stays until the new one is
  // whole.
  std::string Save(const std::string& path) const;

 private:
  ChartJsonReader chart_;
};
