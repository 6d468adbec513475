#include "game/singers/AnimationTrigger.h"

#include "engine/animation/Animator.h"
#include "game/save/SettingController.h"

REGISTER(AnimationTrigger);
REGISTER(AnimationTick);

void AnimationTrigger::Trigger() {
  if (triggerName.find("flash") != std::string::npos && !SettingController::isFlashLightEnable) return;
  for (const Ref<Animator>& animator : animators)
    if (animator) animator->SetTrigger(triggerName);
}
