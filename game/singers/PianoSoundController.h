#pragma once

#include <memory>
#include <vector>

#include "game/basis/Singleton.h"
#include "game/singers/SoundFont.h"

class AudioClip;
class AudioSource;
class Character;
class Pool;
struct BoxBaseData;

// Plays the notes of a chart: with a character's own voice, with an instrument for each lane, or on a piano.
class PianoSoundController : public SingletonBehaviour<PianoSoundController> {
 public:
  static constexpr int START_INDEX_NOTE = 21,
                       END_INDEX_NOTE = 108;  // the keys of a piano; 60 is the middle C

  Ref<AudioClip> Instrument1;                     // for whoever lacks one, and for notes beyond the piano
  std::vector<Ref<AudioClip>> customInstruments;  // by lane; none: the piano plays
  std::vector<int> InstOffsets{48, 50, 52, 54};   // which note each of them is
  std::vector<int> defaultInstOffsets{60, 62, 64, 66};
  std::vector<Ref<AudioClip>> listPianoNotes;  // from START_INDEX_NOTE on
  int baseNote = 60;
  float pianoVolume = 1;
  float minLength = 0.2f;  // seconds, of the shortest note and of the end of every one
  int sampleRate = 48000;  // of places in voices

  void Wake() override;
  void Init() { StopSound(); }  // for a new song
  void PlaySound(const BoxBaseData& note, const Character* singer, int lane);
  void PlaySoundFont(const BoxBaseData& note, const Character& singer);
  void PlayPianoNote(int note, float length);
  void playSound(int note, float length, int unused, float volume);
  void StopSound();
  void SetInstOffsets(const std::vector<int>& offsets);  // four, or else the usual ones

  FIELDS(Instrument1, listPianoNotes)
  ACTIONS(StopSound)

 private:
  AudioSource* TakeSource(Ref<AudioClip> clip, float pitch, float volume);
  Routine<> PlayRegion(Ref<AudioSource> source, float length, SFZItem region);
  Routine<> ReleaseAfter(Ref<AudioSource> source, float length);
  void FadeOut(Ref<AudioSource> source);

  std::shared_ptr<Pool> sources_;
};
