#include "game/basis/GameMode.h"

std::string GetDifficultySuffix(DifficultyMode difficulty) {
  return difficulty == DifficultyMode::normal ? "" : "-" + NameOf(difficulty);
}
