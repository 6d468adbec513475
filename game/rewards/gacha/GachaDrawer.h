#pragma once

#include "game/rewards/gacha/GachaMaster.h"

class GachaDrawer {
 public:
  // None for a wheel without prizes.
  static const GachaRewardMaster* Draw(GachaMaster& master);
  // The prize at this place between 0 and 100.
  static const GachaRewardMaster* PrizeAt(std::vector<GachaRewardMaster>& prizes, float place);
};

// The light that runs around the wheel: some laps, then on to the slot of the prize.
struct GachaSpin {
  static constexpr float spinStepInterval = 0.02f;
  static constexpr int minLaps = 5;
  static constexpr int kTrail = 5;  // slots that are lit at once

  int slotCount = 1;
  int currentSlot = 0;  // where the last spin ended
  int targetSlot = 0;
  int lapCount = 0;
  float spinTimer = 0;
  bool isSpinning = false;

  void Start(int slots, int target);
  bool Step(float seconds);  // true if the light moved
  int Behind(int steps) const { return ((currentSlot - steps) % slotCount + slotCount) % slotCount; }
  float Light(int steps) const;  // of the slot so far behind
};
