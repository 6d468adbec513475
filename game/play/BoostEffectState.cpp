/*
 * Holds the boost flags and speed rate, and registers Reset with OnReset during static
 * initialisation.
 */
#include "game/play/BoostEffectState.h"

#include "engine/core/Stage.h"
#include "game/foundation/config/GameConfig.h"

namespace {
OnReset reset(&BoostEffectState::Reset);
}

// 1 leaves health unscaled while the boost is off.
float BoostEffectState::GetHealthMultiplier() { return isHealthActive ? GameConfig::BOOST_HEALTH_RATE : 1; }

void BoostEffectState::Reset() {
  isHealthActive = isSpeedDownActive = isSpeedUpActive = isGhostTapActive = isLuckyStarActive =
      isSpeedActive = false;
  speedRate = 1;
}
