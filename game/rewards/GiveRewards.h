#pragma once

#include <string>
#include <vector>

#include "game/catalogue/RewardData.h"

// One thing that a player has received, as the popup shows it.
struct RewardEntry {
  RewardType entryType;
  Ref<Sprite> entryIcon;
  std::string message = {};  // what has no picture
  int amount = 0;
  std::string detailText = {};
  std::vector<std::string> feats = {};  // that it is for; without any, the player has asked for it

  bool HasPicture() const { return message.empty(); }
  bool IsNews() const { return !feats.empty(); }
};

// Gives all of them at once (see Grant) and says what came of it: a reward may leave the choice open, and
// give nothing when the player has everything of its kind.
std::vector<RewardEntry> GiveRewards(const std::vector<RewardData>& rewards);
