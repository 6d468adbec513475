/*
 * Ignores object registration and ticking. GetStepAtTime gives step 0 for any time, so comparing
 * two steps shows no advance.
 */
#include "game/presentation/BPMTick.h"

void BPMTick::Start() {}
void BPMTick::Frame() {}
void BPMTick::Add(SceneObject*) {}
void BPMTick::Remove(SceneObject*) {}
void BPMTick::AddRange(const std::vector<Ref<SceneObject>>&) {}
void BPMTick::TickAll(int) {}
void BPMTick::UpdateBeatCounters() {}
int BPMTick::GetStepAtTime(float) const { return 0; }
