#pragma once

#include "game/hud/bars/HealthBar.h"

// While a character is tried out: health counts, but isn't drawn.
class CharacterTestHealthBar : public HealthBar {
 public:
  void UpdateBar() override {}
};
