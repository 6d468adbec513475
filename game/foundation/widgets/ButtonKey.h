#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"

// Keys that do what a tap on this button does, as long as a finger could reach it.
class ButtonKey : public Component {
 public:
  std::vector<std::string> keys;

  void Frame() override;

  FIELDS(keys)
};
