/*
 * Decides when to start the music so that it is heard as the lead-in ends.
 */
#include "game/play/MusicController.h"

#include "engine/audio/Audio.h"
#include "engine/core/Time.h"
#include "game/play/GameController.h"
#include "game/play/MusicPlayer.h"

REGISTER(MusicController);

// ---- Music -------------------------------------------------------------------------------------------

bool MusicController::IsMusicDue() const {
  // Scaling puts the delay in game time: 0.2 at scale 1.5 is due with 0.3 left. Needs
  // gameController.
  return gameController->clock.LeadInLeft() <= Audio::Delay() * Time::scale;
}

void MusicController::PlayMusic() {
  if (gameController) {
    const NoteClock& clock = gameController->clock;
    const float start = clock.MusicStart(Audio::Delay() * Time::scale);
    // Seeks forward only, and before Play, so resuming without a lead-in does not jump.
    if (start > clock.MusicTime()) musicPlayer->ChangeTime(start);
  }
  musicPlayer->Play();
}
