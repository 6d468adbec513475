#pragma once

#include <memory>

#include "game/basis/Singleton.h"
#include "game/singers/SoundFont.h"

class AudioSource;
class Character;
class Pool;
struct BoxBaseData;

// Lets characters sing the notes of a chart with their own voices.
class PianoSoundController : public SingletonBehaviour<PianoSoundController> {
 public:
  float minLength = 0.2f;  // seconds, of the shortest note and of the end of every one
  int sampleRate = 48000;  // of places in voices

  void Init() { StopSound(); }  // for a new song
  void PlaySoundFont(const BoxBaseData& note, const Character& singer);
  void StopSound();

  ACTIONS(StopSound)

 private:
  AudioSource* TakeSource();
  Routine<> PlayRegion(Ref<AudioSource> source, float length, SFZItem region);
  void FadeOut(Ref<AudioSource> source);

  std::shared_ptr<Pool> sources_;
};
