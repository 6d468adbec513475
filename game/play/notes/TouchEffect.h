#pragma once

#include <string>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class DoTrigger;
class ParticleSystem;

// The splash where a note is hit, or held.
class TouchEffect : public Component {
 public:
  std::string id = "default";    // of the skin
  Ref<ParticleSystem> particle;  // may be missing
  std::vector<Color> colorLane;
  std::vector<Ref<DoTrigger>> listTrigger, listTriggerLongStart, listTriggerLongEnd,
      listTriggerStop;  // by lane
  float time = 1;       // seconds until it can be used again

  bool ShowsHolds() const { return !listTriggerLongStart.empty() || !listTriggerLongEnd.empty(); }
  void Play(int lane);
  void PlayLongStart(int lane);
  void PlayLongEnd(int lane);
  void Stop(int lane);
  void SetColorId(int lane);
  void SetEffectDirection(int direction);  // 0 as drawn, else upside down

  FIELDS(id, particle, colorLane, listTrigger, listTriggerLongStart, listTriggerLongEnd, listTriggerStop,
         time)
};
