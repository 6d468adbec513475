#pragma once

#include <string>
#include <vector>

struct PlayerInfoRowData;

// What a player has reached, in three lines.
struct PlayerStatisticsSummary {
  int totalPP = 0;
  int maxPPOfSong = -1, favoriteSongValue = -1;  // -1: none yet
  std::string maxPPSongName = "???", favoriteSongName = "???";

  explicit PlayerStatisticsSummary(const std::vector<PlayerInfoRowData>& rows);
  static PlayerStatisticsSummary OfThisDevice();

  // Songs can leave the catalogue: then it is the id.
  static std::string NameOfSong(const std::string& id);
};
