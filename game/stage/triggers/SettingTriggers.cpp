/*
 * Fires at the start if the present difficulty or quality is among the listed values; an empty
 * list never matches. Both go through Trigger, so the inherited delay applies.
 */
#include "game/stage/triggers/SettingTriggers.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(DifficultyTrigger);
REGISTER_FOR_PACKS(QualityTrigger);

void DifficultyTrigger::Start() {
  if (LevelController::ins &&
      std::ranges::count(difficultyLevels, LevelController::ins->gameDifficultMode) > 0)
    Trigger();
}

void QualityTrigger::Start() {
  if (std::ranges::count(qualityLevels, QualityLevel(int(SettingController::Quality))) > 0) Trigger();
}
