/*
 * Switches scene objects on and off by SetActive. ObjectEnableController joins a remote number
 * with its conditions, at its start and again whenever the remote configuration has loaded;
 * GroupObjectEnableController changes only how that number is judged. ObjectEnableManager asks
 * conditions alone, when it is enabled or told to update. Between these moments a changed
 * condition has no effect.
 */
#include "game/stage/enabling/ObjectEnableController.h"

#include <algorithm>

#include "engine/assets/PackClasses.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"

REGISTER_FOR_PACKS(ObjectEnableController);
REGISTER_FOR_PACKS(GroupObjectEnableController);
REGISTER_FOR_PACKS(ObjectEnableManager);

void ObjectEnableController::Start() {
  // This has to come before the first check below, which falls back on DEFAULT. An unknown name,
  // or a field that is no integer, leaves it as it was set.
  if (const GameConfig::Field* field = GameConfig::Find(defaultVariableName))
    if (const auto* number = std::get_if<int*>(&field->value)) DEFAULT = **number;
  if (RemoteConfig::ins)
    listener_ = RemoteConfig::ins->onRemoteConfigLoad.Add([this] { OnRemoteConfigLoaded(); });
  OnRemoteConfigLoaded();
}

void ObjectEnableController::Destroy() {
  if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Remove(listener_);
}

bool ObjectEnableController::IsObjectEnabled() const {
  return IsOn(RemoteConfig::GetRemoteInt(RemoteConfig::KeyText(name), DEFAULT)) &&
         BaseObjectEnableCondition::AreAll(othersObjectEnableCondition);
}

void ObjectEnableController::OnRemoteConfigLoaded() { Object()->SetActive(IsObjectEnabled()); }

// Zero and negative values can show the object, too, if they are listed; an empty list never does.
bool GroupObjectEnableController::IsOn(int value) const {
  return std::ranges::find(objectEnableConfigValues, value) != objectEnableConfigValues.end();
}

void ObjectEnableManager::Enable() {
  if (listObject.empty()) listObject = {Object()};
  UpdateObjectEnable();
}

void ObjectEnableManager::UpdateObjectEnable() {
  delay > 0 ? void(StartRoutine(UpdateObjectEnableAfterDelay())) : Apply();
}

Routine<> ObjectEnableManager::UpdateObjectEnableAfterDelay() {
  co_await Seconds(delay);
  Apply();
}

void ObjectEnableManager::Apply() {
  // The loop walks a copy, so whatever SetActive sets off may change `listObject` meanwhile.
  for (const Ref<SceneObject>& object : std::vector(listObject))
    if (object) object->SetActive(BaseObjectEnableCondition::AreAll(objectEnables));
}
