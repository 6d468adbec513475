#pragma once

#include <vector>

#include "game/foundation/scene/DoTrigger.h"

class AudioClip;

// Plays sounds, all at once.
class PlaySoundTrigger : public DoTrigger {
 public:
  std::vector<Ref<AudioClip>> listAudioClip;

  void Trigger() override;

  FIELDS(listAudioClip)
};
