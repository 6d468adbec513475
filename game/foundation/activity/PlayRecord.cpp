/*
 * Collects the distinct lanes of a play and prints the record as one line of text.
 */
#include "game/foundation/activity/PlayRecord.h"

#include <algorithm>

#include "engine/core/Numbers.h"

void PlayRecord::AddPressedLane(int lane) {
  if (std::find(pressedLanes_.begin(), pressedLanes_.end(), lane) == pressedLanes_.end())
    pressedLanes_.push_back(lane);
}

std::string PlayRecord::ToText() const {
  // Inside this method the plain name ToText finds the member, so the free functions need the
  // leading colons.
  return "accuracy: " + ::ToText(accuracy) + ", miss " + std::to_string(hits.missCount) + ", rating " +
         std::to_string(rating) + ", date " + date.Text() + ", difficulty " + NameOf(difficulty) + ", week " +
         std::to_string(week) + ", game mode " + NameOf(GetGameMode()) + ", clear week " +
         ::ToText(clearWeek) + ", song id " + songId + ", pressed lane " +
         std::to_string(GetPressedLaneCount()) + ", try week " + ::ToText(tryWeek);
}
