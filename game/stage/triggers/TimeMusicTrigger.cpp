/*
 * Fires a list of triggers when the time passed in goes beyond timeTrigger, then stays quiet by
 * means of isTriggered. The managers call CheckAndTrigger on every frame, with the song's time or
 * the time since the scene was loaded. A trigger listed with both is used up by whichever gets
 * there first.
 */
#include "game/stage/triggers/TimeMusicTrigger.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/DebugLog.h"
#include "game/basis/RandomUtil.h"
#include "game/foundation/scene/DoTrigger.h"
#include "game/stage/triggers/TriggerManagers.h"

REGISTER_FOR_PACKS(TimeMusicTrigger);

void TimeMusicTrigger::Enable() {
  if (TimeMusicTriggerManager::instance) TimeMusicTriggerManager::instance->AddObject(this);
  if (timeLevelLoadTriggerManager) timeLevelLoadTriggerManager->AddObject(this);
}
void TimeMusicTrigger::Disable() {
  if (TimeMusicTriggerManager::instance) TimeMusicTriggerManager::instance->RemoveObject(this);
  if (timeLevelLoadTriggerManager) timeLevelLoadTriggerManager->RemoveObject(this);
}

void TimeMusicTrigger::CheckAndTrigger(float time) {
  if (isTriggered || time <= timeTrigger) return;
  // Set before firing, so that a trigger which calls back in does not set it off twice.
  isTriggered = true;
  numTriggerRandom < 1 ? TriggerAll() : TriggerRandom();
}

void TimeMusicTrigger::DebugCheckAndTrigger(float time) {
  CheckAndTrigger(time);
  // With timeTrigger at 10, a time of 8 makes it ready again; at exactly 10 it neither fires nor
  // becomes ready.
  if (time < timeTrigger) isTriggered = false;
}

void TimeMusicTrigger::SkipAll(float time) {
  if (time > timeTrigger) isTriggered = true;
}

static void Trigger(const std::vector<Ref<DoTrigger>>& triggers) {
  for (const auto& trigger : triggers)
    if (trigger) trigger->Trigger();
}

void TimeMusicTrigger::TriggerAll() {
  DebugLog::Log("TimeMusicTrigger Trigger :  - time : " + ToText(timeTrigger) + " name : " + Object()->name);
  Trigger(std::vector(listTrigger));
}

void TimeMusicTrigger::TriggerRandom() {
  // No more can be taken than there are: 5 out of a list of 3 becomes 3, and the lower number is
  // kept.
  numTriggerRandom = std::min(numTriggerRandom, int(listTrigger.size()));
  Trigger(RandomUtil::TakeRandom(listTrigger, numTriggerRandom));
}
