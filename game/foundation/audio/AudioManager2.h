#pragma once

#include <string>
#include <vector>

#include "game/foundation/core/Singleton.h"

class AudioClip;
class AudioSource;

// Plays music and short sounds outside of songs, at the volumes that the player has set.
class AudioManager2 : public SingletonBehaviour<AudioManager2> {
 public:
  // ---- Short sounds: by name, assets/Audio/NAME; a volume below 0 is the player's ----
  void PlaySFX(const std::string& name, const std::string& path = "", float volume = -1);
  void PlaySFX(Ref<AudioClip> clip);
  void PlayVoiceClip(const std::string& name);
  AudioSource* GetAudioSourceSFX();  // a free one
  AudioSource* GetAudioSourceVoice();
  void SetAudioSourceSFXMax(int count);
  void SetAudioSourceVoiceMax(int count);

  // ---- Music ----
  void PlayBGMusic(const std::string& name);
  void PlayBGMusic(Ref<AudioClip> clip, bool fade);  // comes back after a song
  void PlayBGMusicTemp(Ref<AudioClip> clip, bool fade);
  void PlayBGM();  // goes on
  void PauseBGM();
  void StopBGM();
  bool IsPlayingBGM() const;
  Ref<AudioClip> GetBgmClip() const;
  void SetBGMLoop(bool loop);
  Routine<> SetRangeBGMMusic(bool isLoop, float loopStart, float loopEnd);

  // ---- Volumes, stored ----
  void ChangeMasterVolume(float volume);  // all three
  void ChangeBGMusicVolume(float volume);
  void ChangeSFXVolume(float volume);
  void ChangeVoiceVolume(float volume);
  void MusicOn(bool on);
  void EffectOn(bool on);
  void Mute(bool mute);
  bool IsMute() const;
  void UpdateVolume();
  void SetGameVolume(float factor);  // of everything, not stored

  ACTIONS(PlaySFX, PlayVoiceClip, PlayBGMusic, PlayBGM, PauseBGM, StopBGM, MusicOn, EffectOn, Mute)
};
