/*
 * Hands each clip that is set to AudioManager2 as a sound effect, without waiting between them.
 */
#include "game/stage/triggers/PlaySoundTrigger.h"

#include "engine/assets/PackClasses.h"
#include "engine/audio/AudioClip.h"
#include "game/foundation/audio/AudioManager2.h"

REGISTER_FOR_PACKS(PlaySoundTrigger);

void PlaySoundTrigger::Trigger() {
  for (const auto& clip : listAudioClip)
    if (clip) AudioManager2::Instance()->PlaySFX(clip);
}
