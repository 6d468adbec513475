#pragma once
// Boosts that the player has switched on for the next song.

#include <set>

#include "game/basis/BoostItemType.h"

class BoostEffectState {
 public:
  static inline bool isHealthActive = false;
  static inline bool isSpeedDownActive = false;
  static inline bool isSpeedUpActive = false;
  static inline bool isGhostTapActive = false;
  static inline bool isLuckyStarActive = false;
  static inline bool isSpeedActive = false;
  static inline float speedRate = 1;

  static inline std::set<BoostItemType> usedInLastSong;

  static bool& IsActive(BoostItemType type);
  static float GetSpeedMultiplier() { return isSpeedActive ? speedRate : 1; }
  static float GetHealthMultiplier();
  static void Reset();  // at the end of a song
};
