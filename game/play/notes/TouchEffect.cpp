/*
 * Shows the splash of a hit or a hold in two ways: through particle systems, coloured by lane, and
 * through triggers listed by lane. Play uses both, the start and end of a hold only the triggers.
 */
#include "game/play/notes/TouchEffect.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Random.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/scene/DoTrigger.h"

REGISTER_FOR_PACKS(TouchEffect);

// Eight are two for each lane, of which chance picks one.
static void Trigger(const std::vector<Ref<DoTrigger>>& triggers, int lane) {
  size_t index = lane % 4;
  // With eight entries, lane 1 takes entry 1 or 5. The check below lets short lists and empty
  // entries pass without a splash.
  if (triggers.size() == 8) index += 4 * Random::Int(0, 2);
  if (index < triggers.size() && triggers[index]) triggers[index]->Trigger();
}

void TouchEffect::Play(int lane) {
  if (particle) {
    SetColorId(lane % 4);
    for (ParticleSystem* each : Object()->GetAllInChildren<ParticleSystem>()) each->Play();
  }
  Trigger(listTrigger, lane);
}

void TouchEffect::PlayLongStart(int lane) { Trigger(listTriggerLongStart, lane); }
void TouchEffect::PlayLongEnd(int lane) { Trigger(listTriggerLongEnd, lane); }

void TouchEffect::Stop(int lane) {
  if (lane < int(listTriggerStop.size()) && listTriggerStop[lane]) listTriggerStop[lane]->Trigger();
}

void TouchEffect::SetColorId(int lane) {
  // A lane without a colour of its own leaves the particles as they are.
  if (lane >= int(colorLane.size())) return;
  for (ParticleSystem* each : Object()->GetAllInChildren<ParticleSystem>())
    each->startColor = colorLane[lane];
}

void TouchEffect::SetEffectDirection(int direction) {
  // The scale is set outright and not multiplied, so the same direction given twice doesn't turn
  // it back.
  if (particle) particle->Object()->SetLocalScale({1, direction == 0 ? 1.f : -1.f, 1});
}
