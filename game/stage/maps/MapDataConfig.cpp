/*
 * Chooses the settings for the difficulty being played and writes those that are set into a map.
 * ApplyTo leaves minSpeed alone.
 */
#include "game/stage/maps/MapDataConfig.h"

#include <algorithm>

#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/stage/maps/MapData.h"

void MapConfig::ApplyTo(MapData& map) const {
  if (enemyDamage != -1) map.enemyDamage = enemyDamage;
  if (minHPRemainWhenEnemyDamage != -1) map.minHPRemainWhenEnemyDamage = minHPRemainWhenEnemyDamage;
}

MapConfig MapDataConfigV2::GetCurrentConfig() const {
  const DifficultyMode difficulty = LevelController::CurrentDifficulty();
  MapConfig config;
  // An index past the end takes the last entry: with two entries, 3 becomes 1.
  if (!difficultyConfigs.empty())
    config = difficultyConfigs[std::clamp(int(difficulty), 0, int(difficultyConfigs.size()) - 1)];
  // The whole entry is replaced, so its other two values go as well.
  if (difficulty == DifficultyMode::hell && config.enemyDamage == -1)
    config = {float(GameConfig::HELL_MODE_ENEMY_DAMAGE), GameConfig::HELL_MODE_ENEMY_DAMAGE_MIN_HEALTH,
              float(GameConfig::HELL_MODE_MIN_SPEED)};
  return config;
}
