/*
 * Rolls a singer's battle values at random, with one roll for both hp and maxHp, so that he starts
 * unhurt.
 */
#include "game/loopmixer/mix/MusicBattleCharacter.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"

REGISTER_FOR_PACKS(MusicBattleCharacter);

void MusicBattleCharacter::RandomParam() {
  maxHp = hp = Random::Int(5, 10);
  attack = Random::Int(5, 10);
  defense = Random::Int(1, 5);
  speed = Random::Int(1, 3);
}
