/*
 * One 64-bit state feeds all the draws, so the same seed and order of calls give the same numbers.
 */
#include "engine/core/Random.h"

namespace {

uint64_t state = 1;

}  // namespace

void Random::Seed(uint64_t seed) { state = seed; }

uint64_t Random::Next() {  // splitmix64
  uint64_t z = (state += 0x9E3779B97F4A7C15u);
  z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
  z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
  return z ^ (z >> 31);
}

int Random::Int(int low, int high) {
  if (high <= low) return low;
  // The span is taken in 64 bits, since high - low can overflow an int.
  return int(low + int64_t(Next() % uint64_t(int64_t(high) - low)));
}

float Random::Float(float low, float high) {
  return low + (high - low) * (float(Next() >> 40) / float((1 << 24) - 1));
}
