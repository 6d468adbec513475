#pragma once

#include <string>

#include "engine/scene/Component.h"

class CheckBoxAnimation;

// A row that shows one of the player's switches, and turns it.
class SettingSwitch : public Component {
 public:
  std::string setting;  // its stored key
  Ref<CheckBoxAnimation> box;

  void Enable() override;
  void Turn();

  FIELDS(setting, box)
  ACTIONS(Turn)
};
