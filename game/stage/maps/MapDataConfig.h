/*
 * Holds stage settings per difficulty in two layouts. MapDataConfig has a named member for each
 * pairing of setting and difficulty, while MapDataConfigV2 keeps a list of MapConfig entries. From
 * that list GetCurrentConfig picks one by the current difficulty, and ApplyTo then copies its set
 * values into a MapData.
 */
#pragma once
// How hard a stage is, by difficulty. -1 leaves it to the game.

#include <vector>

#include "engine/core/Fields.h"

class MapData;

struct MapDataConfig {
  // Share of the damage that the player takes.
  float bfDamageReceivedRatioEasy = 0, bfDamageReceivedRatioNormal = 1, bfDamageReceivedRatioHard = 1,
        bfDamageReceivedRatioHell = 1;
  // Seconds; notes closer to the one before are left out.
  float minTimeBetweenTwoNoteEasy = 0.2f, minTimeBetweenTwoNoteNormal = -1, minTimeBetweenTwoNoteHard = -1,
        minTimeBetweenTwoNoteHell = -1;
  // Unset at every difficulty, unlike the gap above, which is 0.2 on easy.
  float minTimeBetweenTwoSpecialNoteEasy = -1, minTimeBetweenTwoSpecialNoteNormal = -1,
        minTimeBetweenTwoSpecialNoteHard = -1, minTimeBetweenTwoSpecialNoteHell = -1;
  float maxHealthEasy = -1, maxHealthNormal = -1, maxHealthHard = -1, maxHealthHell = -1;
  float damageReceivedWhenMissNoteEasy = -1, damageReceivedWhenMissNoteNormal = -1,
        damageReceivedWhenMissNoteHard = -1, damageReceivedWhenMissNoteHell = -1;
  float damageReceivedWhenPressWrongNoteEasy = -1, damageReceivedWhenPressWrongNoteNormal = -1,
        damageReceivedWhenPressWrongNoteHard = -1, damageReceivedWhenPressWrongNoteHell = -1;

  FIELDS(bfDamageReceivedRatioEasy, bfDamageReceivedRatioNormal, bfDamageReceivedRatioHard,
         bfDamageReceivedRatioHell, minTimeBetweenTwoNoteEasy, minTimeBetweenTwoNoteNormal,
         minTimeBetweenTwoNoteHard, minTimeBetweenTwoNoteHell, minTimeBetweenTwoSpecialNoteEasy,
         minTimeBetweenTwoSpecialNoteNormal, minTimeBetweenTwoSpecialNoteHard,
         minTimeBetweenTwoSpecialNoteHell, maxHealthEasy, maxHealthNormal, maxHealthHard, maxHealthHell,
         damageReceivedWhenMissNoteEasy, damageReceivedWhenMissNoteNormal, damageReceivedWhenMissNoteHard,
         damageReceivedWhenMissNoteHell, damageReceivedWhenPressWrongNoteEasy,
         damageReceivedWhenPressWrongNoteNormal, damageReceivedWhenPressWrongNoteHard,
         damageReceivedWhenPressWrongNoteHell)
};

// One entry of the list below. As -1 marks a member as unset, it can't be used as a real value.
struct MapConfig {
  // On hell, GetCurrentConfig looks at this member alone to decide whether the game's own values
  // take over.
  float enemyDamage = -1;
  int minHPRemainWhenEnemyDamage = -1;
  // ApplyTo doesn't copy this, so it has to be read from the config itself.
  float minSpeed = -1;  // in base speeds

  void ApplyTo(MapData& map) const;

  FIELDS(enemyDamage, minHPRemainWhenEnemyDamage, minSpeed)
};

struct MapDataConfigV2 {
  // The position is the difficulty's number, so the order matters. An empty list gives an entry
  // with everything unset.
  std::vector<MapConfig> difficultyConfigs;  // easy, normal, hard, hell

  MapConfig GetCurrentConfig() const;

  FIELDS(difficultyConfigs)
};
