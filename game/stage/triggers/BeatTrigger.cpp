/*
 * Fires lists of DoTriggers when the song's beat, step, section or loop count moves to a chosen
 * remainder. While enabled, the component is listed with BeatTriggerManager, whose Frame passes in
 * the current counts. The counts last seen are kept here, so that a value lasting several frames
 * fires only once.
 */
#include "game/stage/triggers/BeatTrigger.h"

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/DebugLog.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/stage/triggers/TriggerManagers.h"

REGISTER_FOR_PACKS(BeatTrigger);

void BeatTrigger::Enable() {
  if (BeatTriggerManager::instance) BeatTriggerManager::instance->AddObject(this);
}
void BeatTrigger::Disable() {
  if (BeatTriggerManager::instance) BeatTriggerManager::instance->RemoveObject(this);
}

void BeatTrigger::CheckAndTrigger(int beat, int step, int section, int loopIndex) {
  const auto check = [this](const char* unit, int now, int last, int period, int offset,
                            const auto& triggers) {
    // With period 4 and offset 1, the counts 1, 5 and 9 match. A period of 0 turns the rule off,
    // and has to be ruled out before the remainder is taken.
    if (now == last || period == 0 || now % period != offset) return;
    for (const Ref<DoTrigger>& trigger : std::vector(triggers))
      if (trigger) trigger->Trigger();
    if (!triggers.empty())
      DebugLog::Log(std::string("Trigger ") + unit + " " + std::to_string(now) + " " + Object()->name);
  };
  // The old counts are set aside and the new ones stored before anything fires, so a trigger that
  // calls back in with the same counts finds no change.
  const int wasBeat = lastBeat, wasStep = lastStep, wasSection = lastSection, wasLoop = lastLoopIndex;
  UpdateCurrent(beat, step, section, loopIndex);
  check("beat", beat, wasBeat, numBeat, numBeatOffset, OnBeatTrigger);
  check("step", step, wasStep, numStep, numStepOffset, OnStepTrigger);
  check("section", section, wasSection, numSection, numSectionOffset, OnSectionTrigger);
  check("loop", loopIndex, wasLoop, numLoop, numLoopOffset, OnLoopTrigger);
}

void BeatTrigger::UpdateCurrent(int beat, int step, int section, int loopIndex) {
  lastBeat = beat;
  lastStep = step;
  lastSection = section;
  lastLoopIndex = loopIndex;
}
