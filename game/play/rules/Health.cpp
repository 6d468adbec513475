/*
 * Keeps health between 0 and its maximum: later changes go through Set, which clamps.
 */
#include "game/play/rules/Health.h"

#include <algorithm>

#include "engine/core/Numbers.h"

void Health::Begin(float maximum) {
  MAX_HEALTH = maximum;
  currentHealth = maximum / 2;
}

void Health::Set(float health) { currentHealth = std::clamp(health, 0.f, MAX_HEALTH); }

void Health::SetMaximum(float maximum) {
  MAX_HEALTH = std::max(0.f, maximum);
  Set(currentHealth);
}

void Health::Decrease(float amount, int floor) {
  // Health already under the floor isn't lifted to it: at 7.5 with floor 10 the limit is 7.
  const float lowest = float(std::max(0, std::min(TruncToInt(currentHealth), floor)));
  Set(std::max(lowest, currentHealth - amount));
}
