/*
 * Adds one-shots to the sound that Playback controls. Each has a voice of its own in the mixer;
 * Update() drops those that have ended and gives the others the source's present loudness and
 * pitch.
 */
#include "engine/audio/AudioSource.h"

#include "engine/assets/PackClasses.h"
#include "engine/audio/Audio.h"
#include "engine/audio/Mixer.h"

REGISTER_FOR_PACKS(AudioSource);

void AudioSource::PlayOneShot(Ref<AudioClip> clip, float volume) {
  if (!clip || !clip->Data() || !CanPlay()) return;
  auto voice = std::make_shared<Voice>(clip->Data(), 0);
  Audio::TheMixer().Start(voice);
  oneShots_.push_back({std::move(voice), volume});
}

void AudioSource::Stop() {
  Playback::Stop();
  // Clearing the list alone would not tell the voices to stop.
  for (const OneShot& shot : oneShots_) shot.voice->Stop();
  oneShots_.clear();
}

bool AudioSource::IsPlaying() {
  for (const OneShot& shot : oneShots_)
    if (!shot.voice->HasEnded(Audio::Heard())) return true;
  return Playback::IsPlaying();
}

std::shared_ptr<AudioData> AudioSource::Sound() { return clip ? clip->Data() : nullptr; }

void AudioSource::Update() {
  Playback::Update();
  std::erase_if(oneShots_, [](const OneShot& shot) { return shot.voice->HasEnded(Audio::Heard()); });
  for (const OneShot& shot : oneShots_) {
    shot.voice->volume = shot.volume * Loudness();
    shot.voice->pitch = pitch;
  }
}
