/*
 * Links a scene row to the stored switch that its key names, looked up afresh on each call.
 */
#include "game/settings/SettingSwitch.h"

#include "engine/core/Log.h"
#include "game/foundation/widgets/CheckBoxAnimation.h"
#include "game/save/SettingController.h"

REGISTER(SettingSwitch);

void SettingSwitch::Enable() {
  if (const Switch* value = Switch::Find(setting))
    box->Init(*value);
  else
    Log::Error("there is no switch \"" + setting + "\"");
}

void SettingSwitch::Turn() {
  const Switch* value = Switch::Find(setting);
  if (!value) return;
  *value = !*value;
  // Flips the box without passing a value, so it relies on Enable having shown the stored one.
  box->Toggle();
}
