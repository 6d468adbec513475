/*
 * Lays out the challenges as a road. A breadth-first walk from the start gives each challenge one
 * place, and a second pass, which needs the whole list, sets CanPlay and the sideways position.
 */
#include "game/achievements/challenges/RoadPlan.h"

#include <algorithm>
#include <cmath>

std::vector<RoadPlace> PlanRoad(Ref<BaseChallenge> start) {
  if (!start) return {};
  std::vector<RoadPlace> places{{start}};
  // The list grows inside the loop and may move in memory, so places are reached by index and
  // their values copied.
  for (size_t i = 0; i < places.size(); ++i) {
    const Ref<BaseChallenge> challenge = places[i].challenge;
    const int row = places[i].row + 1;
    for (const Ref<BaseChallenge>& next : challenge->NextChallenges()) {
      // A challenge reached again keeps its first row and only gains another way in.
      auto place = std::ranges::find(places, next, &RoadPlace::challenge);
      if (place == places.end()) place = places.insert(place, {.challenge = next, .row = row});
      place->from.push_back(int(i));
    }
  }
  for (size_t i = 0; i < places.size(); ++i) {
    RoadPlace& place = places[i];
    place.challenge->CanPlay = i == 0 || std::ranges::any_of(place.from, [&](int from) {
                                 return places[from].challenge->IsGotOver();
                               });
    const auto isBeside = [&](const RoadPlace& other) { return other.row == place.row; };
    const auto count = std::ranges::count_if(places, isBeside);
    const auto before = std::count_if(places.begin(), places.begin() + i, isBeside);
    // Centres of equal slots: two in a row stand at -0.5 and 0.5, three at about -0.67, 0 and
    // 0.67.
    place.x = (float(before) + 0.5f) * 2 / float(count) - 1;
    if (count == 1) place.x = 0.4f * std::sin(float(place.row) * 1.3f);  // alone, the road winds
  }
  return places;
}
