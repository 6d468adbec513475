#pragma once

#include "game/loopmixer/mix/LoopMusicController.h"

// The clock of a battle. It runs from the start on, also over an empty board, until the battle is over.
class MusicBattleController : public LoopMusicController {
 public:
  Event<> onBeat;

  void Start() override;

 protected:
  void StepLoop() override;
  void PlaySlots() override;
};
