/*
 * Hands the clips of a stage's game over to the AudioManager2: the death sound as an effect, the
 * loop and end sounds as temporary background music.
 */
#include "game/hud/over/GameOverSubstate.h"

#include "engine/animation/AnimationClip.h"
#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER_FOR_PACKS(GameOverSubstate);

void GameOverSubstate::PlayDeathSound() { AudioManager2::Instance()->PlaySFX(deathSound); }
void GameOverSubstate::PlayLoopSound() { AudioManager2::Instance()->PlayBGMusicTemp(loopSound, true); }
void GameOverSubstate::PlayEndSound() { AudioManager2::Instance()->PlayBGMusicTemp(endSound, true); }
