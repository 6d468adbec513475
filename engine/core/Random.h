#pragma once
// The one random source of the game. Headless it starts from a fixed seed, so that a run repeats.

#include <cstdint>
#include <utility>

namespace Random {

void Seed(uint64_t seed);
uint64_t Next();
// From `low`, up to but without `high`; `low` when there is nothing between.
int Int(int low, int high);
// From `low` to `high`, both included.
float Float(float low, float high);

template <class List>
void Shuffle(List& list) {
  for (int i = int(list.size()) - 1; i > 0; --i) std::swap(list[i], list[Int(0, i + 1)]);
}

template <class List>
auto& Pick(List& list) {
  return list[Int(0, int(list.size()))];
}

}  // namespace Random
