#pragma once

#include "game/presentation/HealthBar.h"

// While a character is tried out: health counts, but isn't drawn.
class CharacterTestHealthBar : public HealthBar {
 public:
  void UpdateBar() override {}
};
