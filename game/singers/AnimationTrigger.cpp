/*
 * Sets one named trigger on a list of animators, passing over empty entries.
 */
#include "game/singers/AnimationTrigger.h"

#include "engine/animation/Animator.h"
#include "engine/assets/PackClasses.h"
#include "game/save/SettingController.h"

REGISTER_FOR_PACKS(AnimationTrigger);
REGISTER_FOR_PACKS(AnimationTick);

void AnimationTrigger::Trigger() {
  // Matches anywhere in the name, in lower case: "bigflash" is held back too.
  if (triggerName.find("flash") != std::string::npos && !SettingController::isFlashLightEnable) return;
  for (const Ref<Animator>& animator : animators)
    if (animator) animator->SetTrigger(triggerName);
}
