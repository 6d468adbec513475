#pragma once

#include <vector>

#include "game/achievements/challenges/Challenge.h"

// Where a challenge stands on the road, which begins at the bottom, forks and meets again.
struct RoadPlace {
  Ref<BaseChallenge> challenge;
  std::vector<int> from;  // the places that lead to it
  int row = 0;
  float x = 0;  // from -1 to 1
};

// In the order of the way. Any passed challenge opens all that it leads to.
std::vector<RoadPlace> PlanRoad(Ref<BaseChallenge> start);
