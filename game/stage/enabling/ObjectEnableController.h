#pragma once
// Parts of scenes that show by rules which their authors set.

#include <string>
#include <vector>

#include "game/online/RemoteConfig.h"
#include "game/stage/enabling/ObjectEnableConditions.h"

using RemoteEnableKey = RemoteKey;

// Shows its object while a switch of the remote configuration is on.
class ObjectEnableController : public Component {
 public:
  int DEFAULT = 1;  // without a remote value
  RemoteEnableKey name = RemoteEnableKey::DEFAULT;
  std::string defaultVariableName;  // a field of GameConfig that gives the default
  std::vector<Ref<BaseObjectEnableCondition>> othersObjectEnableCondition;

  void Start() override;
  void Destroy() override;
  bool IsObjectEnabled() const;
  void OnRemoteConfigLoaded();

  FIELDS(DEFAULT, name, defaultVariableName, othersObjectEnableCondition)

 protected:
  virtual bool IsOn(int value) const { return value > 0; }

 private:
  int listener_ = 0;
};

// One switch chooses among several variants: each lists the values for which it shows.
class GroupObjectEnableController : public ObjectEnableController {
 public:
  std::vector<int> objectEnableConfigValues;
  std::string note;  // for authors

  FIELDS_OF(ObjectEnableController, objectEnableConfigValues, note)

 protected:
  bool IsOn(int value) const override;
};

// Shows or hides a list of objects whenever it is switched on.
class ObjectEnableManager : public Component {
 public:
  std::vector<Ref<BaseObjectEnableCondition>> objectEnables;
  std::vector<Ref<SceneObject>> listObject;  // none: its own
  float delay = 0;                           // seconds

  void Enable() override;
  void UpdateObjectEnable();

  FIELDS(objectEnables, listObject, delay)
  ACTIONS(UpdateObjectEnable)

 private:
  Routine<> UpdateObjectEnableAfterDelay();
  void Apply();
};
