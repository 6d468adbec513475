/*
 * Feeds the listed triggers with what they wait for. Beat and music time are read from the song's
 * clock on every frame, and the time since scene load from the engine, while names and casts are
 * pushed in by calls. All of it goes through ForEach, which walks a copy of the list and skips
 * inactive objects, so triggers may come and go while they are checked.
 */
#include "game/stage/triggers/TriggerManagers.h"

#include "engine/assets/PackClasses.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"
#include "game/play/music/MusicController.h"
#include "game/play/song/GameController.h"
#include "game/stage/triggers/BeatTrigger.h"
#include "game/stage/triggers/CharacterLoopTrigger.h"
#include "game/stage/triggers/EventTrigger.h"
#include "game/stage/triggers/TimeMusicTrigger.h"

REGISTER_FOR_PACKS(BeatTriggerManager);
REGISTER_FOR_PACKS(TimeMusicTriggerManager);
REGISTER_FOR_PACKS(TimeLevelLoadTriggerManager);
REGISTER_FOR_PACKS(EventTriggerManager);
REGISTER_FOR_PACKS(CharacterLoopTriggerManager);

// Null when there is no game or it has no music controller; the callers then leave out the frame.
static const MusicController* SongClock() {
  return GameController::THIS ? GameController::THIS->musicController.Get() : nullptr;
}

void BeatTriggerManager::Frame() {
  const MusicController* clock = SongClock();
  if (!clock) return;
  const int beat = clock->currentBeat, step = clock->currentStep, section = clock->currentSection;
  ForEach([=](BeatTrigger& trigger) { trigger.CheckAndTrigger(beat, step, section, 0); });
}

void TimeMusicTriggerManager::Frame() {
  const MusicController* clock = SongClock();
  if (!clock || objects.empty()) return;
  const float time = clock->GetCurrentTimePlay();
  ForEach([=](TimeMusicTrigger& trigger) { trigger.CheckAndTrigger(time); });
}

void TimeLevelLoadTriggerManager::Wake() {
  // The first one to wake keeps the place and a later one has itself destroyed, whereas in the
  // other managers the latest takes over.
  if (instance && instance != this) return DestroyLater(this);
  instance = this;
}
void TimeLevelLoadTriggerManager::Frame() {
  const float time = float(Time::sinceSceneLoad);
  ForEach([=](TimeMusicTrigger& trigger) { trigger.CheckAndTrigger(time); });
}

void EventTriggerManager::SendEvent(const std::string& name) {
  ForEach([&](EventTrigger& trigger) { trigger.CheckAndTrigger(name); });
}

void CharacterLoopTriggerManager::SetLoopCharacters(std::vector<Ref<Character>> characters,
                                                    std::vector<int> indexes, bool isAdd) {
  // Both lists are stored before the checks, because the triggers read them back from the manager.
  loopCharacters = std::move(characters);
  loopCharacterIndexes = std::move(indexes);
  ForEach([=](CharacterLoopTrigger& trigger) { trigger.CheckAndTrigger(isAdd); });
}
