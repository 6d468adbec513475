#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/loopmixer/mix/MusicLoopGameController.h"
#include "game/play/music/BPMTick.h"

class AudioSource;
class Image;
class LoopCharacterSlot;

// The clock of a loop mix. All loops begin together: who comes in the middle of one waits for the next. While
// nobody is on the stage it stands still.
class LoopMusicController : public BPMTick, public HasNeeds {
 public:
  float DEFAULT_TIME_LOOP = 4.8f;
  float DEFAULT_TIME_LOOP_HORROR = 6.8f;
  float TIME_LOOP = 4.8f;  // now
  std::vector<Ref<LoopCharacterSlot>> loopSlots;
  std::vector<Ref<AudioSource>> audioSources;  // one a slot
  Event<int> onLoop;                           // with its number
  Ref<Image> timeBar;
  float loopElapsed = 0;
  int loopIndex = 0;  // loops begun since the last restart
  int lastBeatShown = 0;

  void Start() override;
  void Frame() override;

  void SetTimeLoop(float seconds);
  void SetDefaultMusic(bool horror);
  void SetDefaultTimeLoop(float seconds) { DEFAULT_TIME_LOOP = seconds; }
  void SetDefaultTimeLoopHorror(float seconds) { DEFAULT_TIME_LOOP_HORROR = seconds; }
  void Restart();
  void StopAllMusic();
  void AddMusic(LoopCharacterSlot&) {}  // heard from the next loop on
  void RemoveMusic(const LoopCharacterSlot* slot);
  float GetLoopTimeRemaining() const { return TIME_LOOP - loopElapsed; }

  void UpdateBeatCounters() override;

  FIELDS_OF(BPMTick, DEFAULT_TIME_LOOP, DEFAULT_TIME_LOOP_HORROR, timeBar)
  NEEDS(InstanceFor<MusicLoopGameController>(*this))
  ACTIONS(Restart, StopAllMusic)

 protected:
  Ref<AudioSource> MakeSource();  // as loud as the player wants all
  virtual void StepLoop();
  void BeginLoop();
  virtual void PlaySlots();  // from the beginning

 private:
  void ShowTime();
};
