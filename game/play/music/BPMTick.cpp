/*
 * Adds up frame time and calls Tick on the active listed objects when a beat has passed, then
 * derives step, beat and section from the elapsed time. Add lets in nothing without an ITickable
 * and nothing twice.
 */
#include "game/play/music/BPMTick.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/play/music/ITickable.h"

REGISTER(BPMTick);
REGISTER(ITickable);

void BPMTick::Start() { timePerBeat = 60.f / bpm; }

void BPMTick::Frame() {
  timePerBeat = 60.f / bpm;
  elapsedTime += Time::delta;
  // At 120 bpm a beat takes 0.5 s: with beatIndex 2 and 1.3 s gone, 1.3 > 1.0 ticks once and the
  // index becomes 3. Beats missed in a long frame are not made up for.
  if (elapsedTime > timePerBeat * beatIndex) {
    beatIndex = TruncToInt(elapsedTime / timePerBeat) + 1;
    TickAll(bpm);
  }
  UpdateBeatCounters();
}

void BPMTick::Add(SceneObject* object) {
  if (!object || !object->Get<ITickable>()) return;
  if (std::find(listTick.begin(), listTick.end(), object) == listTick.end()) listTick.push_back(object);
}

void BPMTick::Remove(SceneObject* object) {
  if (!object || !object->Get<ITickable>()) return;
  const auto place = std::find(listTick.begin(), listTick.end(), object);
  if (place != listTick.end()) listTick.erase(place);
}

void BPMTick::AddRange(const std::vector<Ref<SceneObject>>& objects) {
  for (const Ref<SceneObject>& object : objects) Add(object.Get());
}

void BPMTick::TickAll(int bpm) {
  for (size_t i = 0; i < listTick.size(); ++i) {
    SceneObject* object = listTick[i].Get();
    if (!object || !object->IsActive()) continue;
    if (auto* tickable = object->Get<ITickable>()) tickable->Tick(bpm);
  }
}

void BPMTick::UpdateBeatCounters() {
  currentStep = GetStepAtTime(GetCurrentTimePlay());
  currentBeat = currentStep / 4;
  currentSection = currentBeat / 4;
}

// A step takes 15 / bpm seconds: at 120 bpm, 1.3 s give 10.4, so step 10, beat 2 and section 0.
int BPMTick::GetStepAtTime(float seconds) const { return TruncToInt(bpm * seconds / 15); }
