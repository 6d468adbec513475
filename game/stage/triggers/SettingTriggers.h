#pragma once
// Set off as the scene starts, if it is for this player: by difficulty, or by how fine things are drawn.

#include <vector>

#include "game/basis/GameMode.h"
#include "game/stage/triggers/LogicTrigger.h"

class DifficultyTrigger : public LogicTrigger {
 public:
  std::vector<DifficultyMode> difficultyLevels;

  void Start() override;  // in place of OnStart

  FIELDS_OF(LogicTrigger, difficultyLevels)
};

NAMED_ENUM(QualityLevel, VeryLow, Low, Normal, High)

class QualityTrigger : public LogicTrigger {
 public:
  std::vector<QualityLevel> qualityLevels;

  void Start() override;  // in place of OnStart

  FIELDS_OF(LogicTrigger, qualityLevels)
};
