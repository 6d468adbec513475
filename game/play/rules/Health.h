#pragma once
// The player's health in a song, and what hits and misses do to it. Bars show it.

#include "game/basis/GameConfig.h"

struct Health {
  float currentHealth = 30;
  float MAX_HEALTH = 0;
  float healthIncreaseRatio = float(GameConfig::HEALTH_INCREASE_AMOUNT);  // of every Increase

  // ---- What a difficulty and its stage make of it ----
  float maxHealth = 0;              // 0: that of the stage
  float bfDamageReceivedRatio = 0;  // of what the opponent deals
  float damageReceivedWhenMissNote = 0;
  float damageReceivedWhenPressWrongNote = 0;
  float hpBonusByLongNoteRatio = 1;
  float unDyingUntilTime = 0;  // of the music

  void Begin(float maximum);  // with half of it
  void Set(float health);
  void SetMaximum(float maximum);
  void Increase(int amount) { Set(currentHealth + healthIncreaseRatio * float(amount)); }
  void Decrease(float amount) { Set(currentHealth - amount); }
  void Decrease(float amount, int floor);  // not below, unless it is already
  float Share() const { return MAX_HEALTH > 0 ? currentHealth / MAX_HEALTH : 0; }
};
