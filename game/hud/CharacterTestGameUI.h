#pragma once

#include "game/hud/GameUI.h"

// While a character is tried out.
class CharacterTestGameUI : public GameUI {
 public:
  void UpdateScoreInfo() override;
};
