#include "game/settings/SettingSwitch.h"

#include "game/foundation/widgets/CheckBoxAnimation.h"

REGISTER(SettingSwitch);

void SettingSwitch::Enable() { box->Init(Value()); }

void SettingSwitch::Turn() {
  Value() = !Value();
  box->Toggle();
}
