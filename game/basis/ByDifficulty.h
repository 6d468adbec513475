#pragma once

#include "game/basis/GameMode.h"

// One of four values that belong together.
template <class T>
constexpr T ByDifficulty(DifficultyMode difficulty, T easy, T normal, T hard, T hell) {
  switch (difficulty) {
    case DifficultyMode::easy: return easy;
    case DifficultyMode::hard: return hard;
    case DifficultyMode::hell: return hell;
    default: return normal;
  }
}
