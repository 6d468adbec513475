#pragma once

#include "game/play/music/MusicController.h"

// Plays some of the song: from somewhere by chance on, where the player's turn begins.
class CharacterTestSimulatorMusicControllerV2 : public MusicController {
 public:
  void OnMusicLoaded() override;
};
