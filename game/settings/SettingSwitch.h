#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/save/Setting.h"

class CheckBoxAnimation;

// A row that shows one of the player's switches, and turns it.
class SettingSwitch : public Component {
 public:
  std::string setting;  // its stored key; on until it was turned
  Ref<CheckBoxAnimation> box;

  void Enable() override;
  void Turn();

  FIELDS(setting, box)
  ACTIONS(Turn)

 private:
  Setting<bool> Value() const { return {setting.c_str(), true}; }
};
