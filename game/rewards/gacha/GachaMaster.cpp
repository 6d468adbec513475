/*
 * Tells which wheels run at the moment, judged by the game clock, skipping empty entries and
 * keeping the collection's order, on which the automatic opening depends.
 */
#include "game/rewards/gacha/GachaMaster.h"

#include <algorithm>
#include <iterator>

#include "game/save/GameClock.h"

REGISTER(ItemMaster);
REGISTER(GachaMaster);
REGISTER(GachaMasterCollection);

bool GachaMaster::IsActive() const { return GameClock::IsBetween(startTime, endTime); }

std::vector<Ref<GachaMaster>> GachaMasterCollection::GetActiveGachaMasters() const {
  std::vector<Ref<GachaMaster>> active;
  std::ranges::copy_if(listGachaMaster, std::back_inserter(active),
                       [](const Ref<GachaMaster>& master) { return master && master->IsActive(); });
  return active;
}
