#pragma once

#include <string>

#include "engine/scene/Component.h"

class InputField;

// Where the player says their name: letters, digits and blanks, 4 to 15 of them.
class PlayerNamePopup : public Component {
 public:
  Ref<InputField> nameField;
  Event<std::string> ChangePlayerNameEvent;  // the new one is stored

  void Start() override;
  void OnNameValueChanged(std::string typed);
  void SaveName();

  FIELDS(nameField, ChangePlayerNameEvent)
  ACTIONS(OnNameValueChanged, SaveName)
};
