/*
 * The conditions share one question, IsEnabled, so a controller can hold a mixed list of them and
 * need not know their kinds. Authors fill in the fields of each, and the answer is worked out from
 * these when it is asked for. The base by itself says yes, so a subclass has to override the
 * question to hide anything.
 */
#pragma once
// What may decide whether a part of a scene shows.

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/platform/Window.h"
#include "engine/scene/Component.h"
#include "game/basis/GameMode.h"

class BaseObjectEnableCondition : public Component {
 public:
  virtual bool IsEnabled() const { return true; }

  static bool AreAll(const std::vector<Ref<BaseObjectEnableCondition>>& conditions);
};

class ObjectEnableByEngineVersionCondition : public BaseObjectEnableCondition {
 public:
  // Both ends belong to the range.
  int minVersion = 0, maxVersion = 99999;  // "6.0.0" is 600

  bool IsEnabled() const override;

  FIELDS(minVersion, maxVersion)
};

class ObjectEnableByGameModeCondition : public BaseObjectEnableCondition {
 public:
  std::vector<GameMode> gameModes;
  // Turns the list round: it then names the modes in which the condition fails.
  bool notInMode = false;

  bool IsEnabled() const override;

  FIELDS(gameModes, notInMode)
};

NAMED_ENUM(ConditionMode, AND, OR)

// By integer fields of GameConfig; names of others count for nothing.
class ObjectEnableByMultiGameConfig : public BaseObjectEnableCondition {
 public:
  std::vector<std::string> gameConfigVariableName;
  ConditionMode conditionMode = ConditionMode::AND;

  bool IsEnabled() const override;

  FIELDS(gameConfigVariableName, conditionMode)
};

class ObjectEnableByPlayerPref : public BaseObjectEnableCondition {
 public:
  // The condition is met while the text saved under `key` is exactly `value`.
  std::string key, value;

  bool IsEnabled() const override;
  void SetEnable(bool on);
  void SetEnable(const std::string& text);

  FIELDS(key, value)
  ACTIONS(SetEnable)
};

class ObjectEnableByScreenOrientation : public BaseObjectEnableCondition {
 public:
  // One match is enough; an empty list is never met.
  std::vector<ScreenOrientation> screenOrientationAvaiables;

  bool IsEnabled() const override;

  FIELDS(screenOrientationAvaiables)
};
