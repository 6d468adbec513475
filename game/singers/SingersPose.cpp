#include "game/singers/SingersPose.h"

#include <utility>

#include "game/catalogue/songs/LevelController.h"
#include "game/stage/maps/MapData.h"

REGISTER(SingersPose);

void SingersPose::Enable() {
  const auto* stage = Object()->GetInParents<MapData>();
  if (!stage) return;
  Ref<Character> ours = stage->CurrentMyPlayer(), theirs = stage->CurrentOpPlayer();
  if (LevelController::ins && LevelController::ins->isSwapCharacter) std::swap(ours, theirs);
  for (const auto& [singer, pose] :
       {std::pair(ours, player), {theirs, rival}, {stage->CurrentGirlFriendPlayer(), companion}})
    if (singer && !pose.empty()) singer->PlayAnimationByName(pose);
}
