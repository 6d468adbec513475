/*
 * Decides from a loop mixer's cast whether to fire the bound event. CharacterLoopTriggerManager
 * stores the new cast and then calls CheckAndTrigger on its listed triggers. The rule for names,
 * the rule for a pair and the count of arrivals or departures are tried in that order,
 * independently of each other.
 */
#include "game/stage/triggers/CharacterLoopTrigger.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "engine/assets/PackClasses.h"
#include "game/basis/DebugLog.h"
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
  // A copy, since firing may bring a new cast while this one is still in use.
  const auto cast = CharacterLoopTriggerManager::instance->loopCharacters;
  const auto isThere = [&cast](const std::string& name) {
    return std::ranges::any_of(cast, [&](const auto& one) { return one && one->Object()->name == name; });
  };
  // all_of holds for an empty list, so without the first test a trigger with no tags would fire at
  // every change.
  if (!tags.empty() && !cast.empty() && std::ranges::all_of(tags, isThere)) {
    std::string names;
    for (const std::string& name : tags) names += (names.empty() ? "" : ", ") + name;
    TriggerBy("Triggered AllTags " + names);
  }
  if (!tag1.empty() && !tag2.empty()) CheckPair();

  int& count = isAdd ? addCount : removeCount;
  const int wanted = isAdd ? characterAddCount : characterRemoveCount;
  // With 3 wanted, the third, sixth and ninth arrivals fire, as the count goes back to 0 each
  // time. Arrivals and departures are counted apart.
  if (++count != wanted || wanted < 1) return;
  count = 0;
  TriggerBy((isAdd ? "Trigger characterAddCount " : "Trigger characterRemoveCount ") +
            std::to_string(wanted));
}

// Whoever makes a mix sees in the log which of the rules it was.
void CharacterLoopTrigger::TriggerBy(const std::string& rule) {
  DebugLog::Log(rule + " " + Object()->name);
  Trigger();
}

void CharacterLoopTrigger::CheckPair() {
  const auto& manager = *CharacterLoopTriggerManager::instance;
  const auto placeOf = [&manager](const std::string& tag) -> std::optional<int> {
    // The two lists belong together by position, so the search stays within the shorter one.
    const size_t count = std::min(manager.loopCharacters.size(), manager.loopCharacterIndexes.size());
    for (size_t i = 0; i < count; ++i) {
      const auto& one = manager.loopCharacters[i];
      // Looks at the character's own tags, where the rule for names looks at the object's name.
      // The first match gives the place.
      if (one && std::ranges::count(one->tags, tag) > 0) return manager.loopCharacterIndexes[i];
    }
    return {};
  };
  const auto first = placeOf(tag1), second = placeOf(tag2);
  if (!first || !second) return;
  const int way = *first - *second;
  DebugLog::Log(tag1 + " at " + std::to_string(*first) + ", " + tag2 + " at " + std::to_string(*second) +
                ": " + std::to_string(std::abs(way)) + " apart, indexRange " + std::to_string(indexRange) +
                ", indexOffset " + std::to_string(indexOffset));
  // A place of -1 is still logged, but takes part in neither rule.
  if (*first == -1 || *second == -1) return;
  // With tag1 at 3 and tag2 at 5, way is -2: an indexRange of 2 fits in either order, an
  // indexOffset only if it is -2.
  if (std::abs(way) == indexRange) TriggerBy("Triggered IndexRange " + std::to_string(indexRange));
  if (way == indexOffset) TriggerBy("Trigger indexOffset " + std::to_string(indexOffset));
}
