/*
 * Decides which prize wheels are open at the current game time and collects them.
 */
#include "game/rewards/Gacha.h"

#include <algorithm>
#include <iterator>

#include "engine/core/DateTime.h"
#include "game/save/GameClock.h"

REGISTER(ItemMaster);
REGISTER(GachaMaster);
REGISTER(GachaMasterCollection);

bool GachaMaster::IsActive() const {
  const DateTime now = GameClock::GetNow();
  // The start belongs to the run, the end does not. A time that cannot be parsed counts as a
  // default DateTime.
  return (startTime.empty() || DateTime::Parse(startTime).value_or(DateTime()) <= now) &&
         (endTime.empty() || DateTime::Parse(endTime).value_or(DateTime()) > now);
}

std::vector<Ref<GachaMaster>> GachaMasterCollection::GetActiveGachaMasters() const {
  std::vector<Ref<GachaMaster>> active;
  // Empty places in the list are skipped.
  std::ranges::copy_if(listGachaMaster, std::back_inserter(active),
                       [](const Ref<GachaMaster>& master) { return master && master->IsActive(); });
  return active;
}
