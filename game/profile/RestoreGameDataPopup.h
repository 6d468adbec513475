#pragma once

#include "engine/scene/Component.h"

class Button;
class InputField;

// Brings back the progress that was backed up under an id.
class RestoreGameDataPopup : public Component {
 public:
  Ref<InputField> backupDataId;
  Ref<Button> restoreButton;

  void Enable() override { OnIdChanged(); }
  void OnIdChanged();
  void OnRestoreDataButtonClicked();

  FIELDS(backupDataId, restoreButton)
  ACTIONS(OnIdChanged, OnRestoreDataButtonClicked)

 private:
  void Finish(bool isBack);
};
