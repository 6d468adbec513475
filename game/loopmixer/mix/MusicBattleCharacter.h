#pragma once

#include "engine/scene/Component.h"

// How strong a singer of a loop mix is in a battle.
class MusicBattleCharacter : public Component {
 public:
  int maxHp = 0, hp = 0;
  int attack = 0, defense = 0, speed = 0;

  void RandomParam();
  bool IsDead() const { return hp < 1; }

  FIELDS(maxHp, hp, attack, defense, speed)
};
