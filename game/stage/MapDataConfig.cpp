/*
 * Chooses the damage settings for the current difficulty and writes them over those of a stage. -1
 * means "not set", so ApplyTo leaves the stage's own value.
 */
#include "game/stage/MapDataConfig.h"

#include <algorithm>

#include "game/foundation/config/GameConfig.h"
#include "game/menus/LevelController.h"
#include "game/stage/MapData.h"

void MapConfig::ApplyTo(MapData& map) const {
  if (enemyDamage != -1) map.enemyDamage = enemyDamage;
  if (minHPRemainWhenEnemyDamage != -1) map.minHPRemainWhenEnemyDamage = minHPRemainWhenEnemyDamage;
}

MapConfig MapDataConfigV2::GetCurrentConfig() const {
  const auto difficulty =
      LevelController::ins ? LevelController::ins->gameDifficultMode : DifficultyMode::normal;
  MapConfig config;
  // A difficulty beyond the list takes the last entry: with two entries, 3 becomes 1.
  if (!difficultyConfigs.empty())
    config = difficultyConfigs[std::clamp(int(difficulty), 0, int(difficultyConfigs.size()) - 1)];
  // This replaces the whole config, not the damage alone.
  if (difficulty == DifficultyMode::hell && config.enemyDamage == -1)
    config = {float(GameConfig::HELL_MODE_ENEMY_DAMAGE), GameConfig::HELL_MODE_ENEMY_DAMAGE_MIN_HEALTH,
              float(GameConfig::HELL_MODE_MIN_SPEED)};
  return config;
}
