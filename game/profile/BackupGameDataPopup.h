#pragma once

#include "engine/scene/Component.h"

class Button;
class Text;

// Moves the player's progress to the server, under an id that brings it back on any device.
class BackupGameDataPopup : public Component {
 public:
  Ref<Text> backupDataId;
  Ref<Button> backupButton;

  void Enable() override;
  void OnCopyIdButtonClicked();
  void OnBackupDataButtonClicked();

  FIELDS(backupDataId, backupButton)
  ACTIONS(OnCopyIdButtonClicked, OnBackupDataButtonClicked)

 private:
  void Backup();
  void Finish(bool isKept);
};
