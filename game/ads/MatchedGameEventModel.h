#pragma once

#include <string>

// Where a tapped banner leads within the game.
struct MatchedGameEventModel {
  std::string screenType;  // a screen of the hub: "FreePlay"
  std::string screenId;    // of a mod or week
};
