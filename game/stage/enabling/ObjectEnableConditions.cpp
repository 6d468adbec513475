/*
 * Answers whether a part of a scene may show, each condition from a source of its own: the game's
 * version, the mode of the level, number fields, a saved text or the way the screen is held.
 * Nothing is remembered between calls, so whoever acts on an answer has to ask again after a
 * change. AreAll joins several answers into one.
 */
#include "game/stage/enabling/ObjectEnableConditions.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/storage/Preferences.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"

REGISTER(BaseObjectEnableCondition);
REGISTER_FOR_PACKS(ObjectEnableByEngineVersionCondition);
REGISTER_FOR_PACKS(ObjectEnableByGameModeCondition);
REGISTER_FOR_PACKS(ObjectEnableByMultiGameConfig);
REGISTER(ObjectEnableByPlayerPref);
REGISTER_FOR_PACKS(ObjectEnableByScreenOrientation);

bool BaseObjectEnableCondition::AreAll(const std::vector<Ref<BaseObjectEnableCondition>>& conditions) {
  // An empty reference counts as met, and so does an empty list.
  return std::ranges::all_of(conditions, [](const auto& one) { return !one || one->IsEnabled(); });
}

bool ObjectEnableByEngineVersionCondition::IsEnabled() const {
  const int version = GameConfig::GAME_VERSION_INT();
  return minVersion <= version && version <= maxVersion;
}

bool ObjectEnableByGameModeCondition::IsEnabled() const {
  const LevelController* level = LevelController::ins.Get();
  const bool isIn = level && std::ranges::find(gameModes, level->gameMode) != gameModes.end();
  // Without a level `isIn` is false, so the condition is then met only if `notInMode` is set.
  return isIn != notInMode;
}

bool ObjectEnableByMultiGameConfig::IsEnabled() const {
  // These are the answers if no name can be used: yes for AND, no for OR. Fields of 1 and 0 give
  // no for AND and yes for OR.
  bool areAll = true, isAny = false;
  for (const std::string& name : gameConfigVariableName) {
    const GameConfig::Field* field = GameConfig::Find(name);
    const auto* number = field ? std::get_if<int*>(&field->value) : nullptr;
    if (!number) continue;
    areAll &= **number >= 1;
    isAny |= **number > 0;
  }
  return conditionMode == ConditionMode::AND ? areAll : conditionMode == ConditionMode::OR ? isAny : true;
}

bool ObjectEnableByPlayerPref::IsEnabled() const { return Preferences::GetText(key, "") == value; }
void ObjectEnableByPlayerPref::SetEnable(bool on) {
  // Off removes the key instead of saving another text under it.
  on ? Preferences::SetText(key, value) : Preferences::Delete(key);
}
void ObjectEnableByPlayerPref::SetEnable(const std::string& text) { Preferences::SetText(key, text); }

bool ObjectEnableByScreenOrientation::IsEnabled() const {
  return std::ranges::find(screenOrientationAvaiables, Screen::Orientation()) !=
         screenOrientationAvaiables.end();
}
