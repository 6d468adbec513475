/*
 * Holds the switches for the boosts of the next song and turns them all off when it ends. Reset
 * first notes which were on in usedInLastSong, so that they are still known after the song.
 */
#include "game/rewards/boosts/BoostEffectState.h"

#include "engine/core/Stage.h"
#include "game/basis/GameConfig.h"

namespace {
OnReset reset([] {
  // Reset notes the active boosts as used, so the set is cleared once more after it.
  BoostEffectState::Reset();
  BoostEffectState::usedInLastSong.clear();
});
}

bool& BoostEffectState::IsActive(BoostItemType type) {
  switch (type) {
    case BoostItemType::Health: return isHealthActive;
    case BoostItemType::SpeedDown: return isSpeedDownActive;
    case BoostItemType::SpeedUp: return isSpeedUpActive;
    case BoostItemType::GhostTap: return isGhostTapActive;
    case BoostItemType::LuckyStar: return isLuckyStarActive;
    case BoostItemType::Speed: break;
  }
  // Speed ends up here too, outside the switch, so that a reference is returned in every case.
  return isSpeedActive;
}

float BoostEffectState::GetHealthMultiplier() { return isHealthActive ? GameConfig::BOOST_HEALTH_RATE : 1; }

void BoostEffectState::Reset() {
  usedInLastSong.clear();
  // Must read the switches before they are cleared below. A second Reset in a row finds none on
  // and leaves the set empty.
  for (const auto& [name, type] : NamesOf(BoostItemType{}).All())
    if (IsActive(BoostItemType(type))) usedInLastSong.insert(BoostItemType(type));
  isHealthActive = isSpeedDownActive = isSpeedUpActive = isGhostTapActive = isLuckyStarActive =
      isSpeedActive = false;
  speedRate = 1;
}
