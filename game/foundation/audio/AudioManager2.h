#pragma once

#include <string>
#include <vector>

#include "game/basis/Singleton.h"

class AudioClip;
class AudioSource;

// Plays music and short sounds outside of songs, at the volumes that the player has set.
class AudioManager2 : public SingletonBehaviour<AudioManager2> {
 public:
  void Wake() override;

  // ---- Short sounds: by name, assets/Audio/NAME; a volume above 0 takes the place of the player's ----
  void PlaySFX(const std::string& name, const std::string& path = "", float volume = -1);
  void PlaySFX(Ref<AudioClip> clip);
  void PlayVoiceClip(const std::string& name);
  AudioSource* GetAudioSourceSFX();  // a free one, or else the oldest
  AudioSource* GetAudioSourceVoice();
  void SetAudioSourceSFXMax(int count) { sounds_.limit = count; }
  void SetAudioSourceVoiceMax(int count) { voices_.limit = count; }

  // ---- Music ----
  Ref<AudioSource> otherMusic;  // that the player has chosen: no scene starts its own while it plays
  void PlayBGMusic(const std::string& name);
  void PlayBGMusic(Ref<AudioClip> clip, bool fade);  // comes back after a song
  void PlayBGMusicTemp(Ref<AudioClip> clip, bool fade);
  void PlayBGM();          // goes on
  bool PauseBGM();         // is there anything to go on later?
  void StopBGM();          // also what was only about to play
  void ResumeMenuMusic();  // where nothing sounds
  void ResumeMenuMusicSoon();
  bool IsPlayingBGM() const;
  Ref<AudioClip> GetBgmClip() const;
  void SetBGMLoop(bool loop);
  // Plays that part of the music, again and again if it is to loop.
  Routine<> SetRangeBGMMusic(bool isLoop, float loopStart, float loopEnd);

  // ---- Volumes, stored ----
  void ChangeMasterVolume(float volume);  // all three
  void ChangeBGMusicVolume(float volume);
  void ChangeSFXVolume(float volume);
  void ChangeVoiceVolume(float volume);
  void MusicOn(bool on);
  void EffectOn(bool on);
  void Mute(bool mute);  // for good: they stay at 0 afterwards
  bool IsMute() const;
  void UpdateVolume();
  void SetGameVolume(float factor);  // of everything, not stored

  ACTIONS(PlaySFX, PlayVoiceClip, PlayBGMusic, PlayBGM, PauseBGM, StopBGM, MusicOn, EffectOn, Mute)

 private:
  // Sources for sounds that may overlap.
  struct Sources {
    std::vector<Ref<AudioSource>> all;
    int limit = 6;
  };

  AudioSource* Free(Sources& sources);
  float MusicVolume() const;
  void StartMusic(Ref<AudioClip> clip);
  void DropPlans();
  Routine<> FadeTo(Ref<AudioClip> clip);

  Ref<AudioSource> music_;
  Ref<AudioClip> menuMusic_;  // comes back when the player does
  RoutineHandle<> return_;    // … in a moment
  RoutineHandle<> change_;    // softly, to this:
  Ref<AudioClip> nextMusic_;
  Sources sounds_, voices_;
  float gameVolume_ = 1;
};
