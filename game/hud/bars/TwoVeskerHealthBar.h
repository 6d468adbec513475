/*
 * A health bar fed by the scores of a round instead of by hits.
 */
#pragma once

#include "game/hud/bars/HealthBar.h"

struct TwoPlayerRound;

// With two players it shows who is ahead; nobody loses health.
class TwoVeskerHealthBar : public HealthBar {
 public:
  Ref<Text> txtOpponentHealth, txtPlayerHealth;
  Ref<Text> txtOpponentScoreRatio, txtPlayerScoreRatio;

  void Start() override;
  // As these are empty, code that holds a plain HealthBar can go on calling them, as
  // PreGameOverController does with UpdateBar(), without disturbing the shares.
  void Increase(int) override {}
  void Decrease(float) override {}
  void Decrease(float, int) override {}
  void UpdateBar() override {}

  void UpdateBar(const TwoPlayerRound& round);
  void UpdateHealthText(int player, int opponent);
  void UpdateScoreRatioText(float player, float opponent);

  FIELDS_OF(HealthBar, txtOpponentHealth, txtPlayerHealth, txtOpponentScoreRatio, txtPlayerScoreRatio)
};
