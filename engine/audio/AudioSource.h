#pragma once
// Plays clips: one under control, and short ones over it that run by themselves.

#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/Playback.h"

class AudioSource : public Playback {
 public:
  Ref<AudioClip> clip;

  // Overlaps with whatever this plays, and ends by itself, also over a pause.
  void PlayOneShot(Ref<AudioClip> clip, float volume = 1);
  void Stop() override;
  // True too while any one-shot sounds.
  bool IsPlaying() override;

  void Update() override;

  FIELDS_OF(Playback, clip)
  ACTIONS_OF(Playback, PlayOneShot)

 protected:
  std::shared_ptr<AudioData> Sound() override;

 private:
  struct OneShot {
    std::shared_ptr<Voice> voice;
    float volume;
  };
  std::vector<OneShot> oneShots_;
};
