/*
 * On being enabled, finds the MapData among its parents and plays the named animation on each
 * current singer; an absent singer or an empty name is passed over.
 */
#include "game/singers/SingersPose.h"

#include <utility>

#include "engine/assets/PackClasses.h"
#include "game/stage/maps/MapData.h"

REGISTER_FOR_PACKS(SingersPose);

void SingersPose::Enable() {
  const auto* stage = Object()->GetInParents<MapData>();
  if (!stage) return;
  for (const auto& [singer, pose] : {std::pair(stage->CurrentMyPlayer(), player),
                                     {stage->CurrentOpPlayer(), rival},
                                     {stage->CurrentGirlFriendPlayer(), companion}})
    if (singer && !pose.empty()) singer->PlayAnimationByName(pose);
}
