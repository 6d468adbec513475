#pragma once
// A chart of sections as tools read it, change it and write it again, with its times exactly as they stand in
// the file.

#include <optional>
#include <string>
#include <vector>

#include "game/chart/ChartRecords.h"

struct ChartJsonReader {
  std::string songName;
  float speed = 0;
  bool needsVoices = false;
  std::optional<std::string> player2;  // the opponent's character
  std::optional<std::string> player1;
  std::vector<Note> sections;

  // The song's name and the sections; the rest stays as above. None, with what is wrong, unless all of it
  // could be read.
  static std::optional<ChartJsonReader> Load(const std::string& path, std::string& error);
};
