#pragma once

#include "game/loopmixer/mix/LoopMusicController.h"
#include "game/modes/battle/MusicBattleGameController.h"

// The clock of a battle. It runs from the start on, also over an empty board, until the battle is over.
class MusicBattleController : public LoopMusicController {
 public:
  Event<> onBeat;

  void Start() override;

  NEEDS(InstanceFor<MusicBattleGameController>(*this))

 protected:
  void StepLoop() override;
  void PlaySlots() override;
};
