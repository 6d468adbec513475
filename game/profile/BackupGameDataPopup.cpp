/*
 * Sends the player's progress to the server and, once that has worked, clears it here and loads
 * the scene again. A click leads to Backup(), after a question if a backup is kept already; the
 * reply ends in Finish(), which tells the player how it went. A failure leaves the progress and
 * the mark as they were.
 */
#include "game/profile/BackupGameDataPopup.h"

#include "engine/scene/Scenes.h"
#include "engine/services/Desktop.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/save/PlayerStorage.h"
#include "game/settings/PlayerProgress.h"

REGISTER(BackupGameDataPopup);

void BackupGameDataPopup::Enable() { backupDataId->text = PlayerStorage::GetBackupDataId(); }

void BackupGameDataPopup::OnCopyIdButtonClicked() {
  Desktop::SetClipboard(PlayerStorage::GetBackupDataId());
  ToastManager::Tell("Copied to clipboard!");
}

// The progress has left this device with the first backup: a second one would replace it by next to nothing.
void BackupGameDataPopup::OnBackupDataButtonClicked() {
  if (Preferences::GetInt(kIsBackupKept) == 0) return Backup();
  CommonPopup::Ask("", Translated("There is a backup already. Shall this one take its place?"),
                   Bind([this] { Backup(); }), true);
}

void BackupGameDataPopup::Backup() {
  if (GameConfig::IS_CALL_API_REQUEST <= 0) return Finish(false);
  // Both replies end here. The popup may be gone by then, so self is tested before Finish(); the
  // mark and the clearing don't depend on it.
  const auto finish = [self = Ref(this)](bool isKept) {
    SmallLoadingUI::Instance()->HideLoading();
    if (isKept) Preferences::SetInt(kIsBackupKept, 1);
    if (isKept) ForgetProgress();
    if (self) self->Finish(isKept);
  };
  // What the player won meanwhile would be in neither place.
  SmallLoadingUI::Instance()->ShowLoading(true);
  BackupServiceClient::Backup(
      GatherProgress(PlayerStorage::GetBackupDataId()), [finish](const GeneralResponse&) { finish(true); },
      [finish] { finish(false); });
}

void BackupGameDataPopup::Finish(bool isKept) {
  ToastManager::Tell(isKept ? "Successfully" : "Failed");
  // Loaded anew, so that the scene doesn't go on showing progress that has just been cleared.
  if (isKept) Scenes::Load(Scenes::ActiveName());
}
