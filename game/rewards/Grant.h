#pragma once
// What a player receives: for a song, a week, a login day, an achievement, a prize …

#include <map>
#include <string>
#include <vector>

#include "game/basis/BoostItemType.h"
#include "game/basis/GameMode.h"

struct Grant {
  struct Skin {          // or a character
    std::string prefix;  // of its kind: "", "OP-", "NOTE-" …
    std::string id;
  };
  struct InMode {
    GameMode mode;
    std::string id;
  };

  int coins = 0;
  std::map<std::string, int> tickets;  // by item
  std::map<BoostItemType, int> boosts;
  std::vector<Skin> skins;
  std::vector<InMode> songs, weeks;

  // Call this before anything is shown, and take the price or mark the prize as taken in the same frame: all
  // of it reaches the disk in one write, so that nobody loses or doubles it by ending the game.
  void Give() const;
};
