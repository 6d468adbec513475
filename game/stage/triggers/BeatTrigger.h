#pragma once

#include <vector>

#include "engine/scene/Component.h"

class DoTrigger;

// Sets off others to the beat: on every `numBeat`th one, from the `numBeatOffset`th on; the same for steps
// (quarters of a beat), sections (four beats) and the rounds of a loop.
class BeatTrigger : public Component {
 public:
  int numLoop = 1, numLoopOffset = 0;
  std::vector<Ref<DoTrigger>> OnLoopTrigger;
  int numSection = 1, numSectionOffset = 0;
  std::vector<Ref<DoTrigger>> OnSectionTrigger;
  int numBeat = 1, numBeatOffset = 0;
  std::vector<Ref<DoTrigger>> OnBeatTrigger;
  int numStep = 1, numStepOffset = 0;
  std::vector<Ref<DoTrigger>> OnStepTrigger;

  int lastSection = 0, lastBeat = 0, lastStep = 0, lastLoopIndex = 0;

  void Enable() override;
  void Disable() override;

  void CheckAndTrigger(int beat, int step, int section, int loopIndex);
  void UpdateCurrent(int beat, int step, int section, int loopIndex);  // sets nothing off

  FIELDS(numLoop, numLoopOffset, OnLoopTrigger, numSection, numSectionOffset, OnSectionTrigger, numBeat,
         numBeatOffset, OnBeatTrigger, numStep, numStepOffset, OnStepTrigger)
};
