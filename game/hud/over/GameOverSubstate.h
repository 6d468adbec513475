#pragma once

#include "engine/scene/Component.h"

class AnimationClip;
class AudioClip;

// The sounds of a stage's own game over; its animation calls for them.
class GameOverSubstate : public Component {
 public:
  Ref<AnimationClip> deathAnim;
  Ref<AudioClip> deathSound, loopSound, endSound;

  void PlayDeathSound();
  void PlayLoopSound();
  void PlayEndSound();

  FIELDS(deathAnim, deathSound, loopSound, endSound)
  ACTIONS(PlayDeathSound, PlayLoopSound, PlayEndSound)
};
