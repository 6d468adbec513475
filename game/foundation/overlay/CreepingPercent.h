#pragma once

#include <algorithm>
#include <string>

#include "engine/core/Random.h"

// What an overlay shows while nobody knows how long it takes: it goes up by chance, as far as 99.
class CreepingPercent {
 public:
  // Once a frame. In 13 of 18 it stays, in the others it gains 1 to 5.
  void Step() {
    if (value_ < 99) value_ = std::min(value_ + std::max(Random::Int(-12, 6), 0), 99);
  }
  void Finish() { value_ = 100; }
  std::string Text() const { return std::to_string(value_) + "%"; }

 private:
  int value_ = 0;
};
