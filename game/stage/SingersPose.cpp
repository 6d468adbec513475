/*
 * Puts the stage's singers into their poses whenever this object is enabled below a stage. When
 * sides are swapped, `player` goes to the stage's opponent; a missing singer or empty pose is
 * skipped.
 */
#include "game/stage/SingersPose.h"

#include <utility>

#include "game/menus/LevelController.h"
#include "game/stage/MapData.h"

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
