#pragma once

#include <string>

#include "engine/scene/Component.h"

class Text;

// A small panel that says why something can't be had.
class SomethingWentWrong : public Component {
 public:
  Ref<Text> txtContent;

  void ShowWarning(std::string message);
  void Hide();

  FIELDS(txtContent)
  ACTIONS(ShowWarning, Hide)
};
