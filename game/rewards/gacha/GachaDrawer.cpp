/*
 * Picks a prize by weight and times the light that runs to it. The draw alone decides; the spin is
 * merely given a target slot.
 */
#include "game/rewards/gacha/GachaDrawer.h"

#include "engine/core/Numbers.h"
#include "engine/core/Random.h"
#include "game/basis/DebugLog.h"

const GachaRewardMaster* GachaDrawer::PrizeAt(std::vector<GachaRewardMaster>& prizes, float place) {
  float total = 0, sum = 0;
  for (const GachaRewardMaster& prize : prizes) total += prize.weight;
  const GachaRewardMaster *found = nullptr, *last = nullptr;
  for (GachaRewardMaster& prize : prizes) {
    // Weights 1 and 3 give the ranges 0 to 25 and 25 to 100, so place 30 wins the second. The loop
    // goes on after a hit to fill in the remaining ranges.
    if (prize.weight <= 0) continue;
    prize.probFrom = sum;
    prize.probTo = sum += prize.weight / total * 100;
    last = &prize;
    if (!found && place <= prize.probTo) found = last;
  }
  return found ? found : last;  // the sum may end a hair below 100
}

const GachaRewardMaster* GachaDrawer::Draw(GachaMaster& master) {
  DebugLog::Log("DRAW GACHA :: " + master.id);
  const float place = Random::Float(0, 100);
  DebugLog::Log("PROB RAND = " + ToText(place));
  const GachaRewardMaster* prize = PrizeAt(master.listRewards, place);
  if (prize) DebugLog::Log("Reward result = " + prize->reward.id);
  return prize;
}

void GachaSpin::Start(int slots, int target) {
  slotCount = slots;
  targetSlot = target;
  lapCount = 0;
  spinTimer = 0;
  isSpinning = true;
}

bool GachaSpin::Step(float seconds) {
  if (!isSpinning || (spinTimer += seconds) < spinStepInterval) return false;
  spinTimer = 0;
  if (++currentSlot >= slotCount) {
    currentSlot = 0;
    ++lapCount;
  }
  // From slot 3 of 8 to target 6, the light passes slot 0 five times and stops after 5 + 32 + 6 =
  // 43 steps.
  isSpinning = lapCount < minLaps || currentSlot != targetSlot;
  return true;
}

float GachaSpin::Light(int steps) const {
  if (!isSpinning) return steps == 0 ? 1.f : 0.f;
  // Fades by fifths: 1, 0.8, 0.6, 0.4, 0.2.
  return float(kTrail - steps) / kTrail;
}
