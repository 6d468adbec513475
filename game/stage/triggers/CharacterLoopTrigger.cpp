#include "game/stage/triggers/CharacterLoopTrigger.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "engine/assets/PackClasses.h"
#include "game/singers/Character.h"
#include "game/stage/triggers/TriggerManagers.h"

REGISTER_FOR_PACKS(CharacterLoopTrigger);

void CharacterLoopTrigger::Enable() {
  if (CharacterLoopTriggerManager::instance) CharacterLoopTriggerManager::instance->AddObject(this);
}
void CharacterLoopTrigger::Disable() {
  if (CharacterLoopTriggerManager::instance) CharacterLoopTriggerManager::instance->RemoveObject(this);
}

void CharacterLoopTrigger::CheckAndTrigger(bool isAdd) {
  if (!CharacterLoopTriggerManager::instance) return;
  const auto cast = CharacterLoopTriggerManager::instance->loopCharacters;
  const auto isThere = [&cast](const std::string& name) {
    return std::ranges::any_of(cast, [&](const auto& one) { return one && one->Object()->name == name; });
  };
  if (!tags.empty() && !cast.empty() && std::ranges::all_of(tags, isThere)) Trigger();
  if (!tag1.empty() && !tag2.empty()) CheckPair();

  int& count = isAdd ? addCount : removeCount;
  const int wanted = isAdd ? characterAddCount : characterRemoveCount;
  if (++count != wanted || wanted < 1) return;
  count = 0;
  Trigger();
}

void CharacterLoopTrigger::CheckPair() {
  const auto& manager = *CharacterLoopTriggerManager::instance;
  const auto placeOf = [&manager](const std::string& tag) -> std::optional<int> {
    const size_t count = std::min(manager.loopCharacters.size(), manager.loopCharacterIndexes.size());
    for (size_t i = 0; i < count; ++i) {
      const auto& one = manager.loopCharacters[i];
      if (one && std::ranges::count(one->tags, tag) > 0) return manager.loopCharacterIndexes[i];
    }
    return {};
  };
  const auto first = placeOf(tag1), second = placeOf(tag2);
  if (!first || !second || *first == -1 || *second == -1) return;
  const int way = *first - *second;
  if (std::abs(way) == indexRange) Trigger();
  if (way == indexOffset) Trigger();
}
