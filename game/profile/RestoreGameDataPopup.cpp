/*
 * Brings saved progress back by the id typed into the popup. The button sends one request through
 * BackupServiceClient, and both answers end in the same closure, which takes over the progress on
 * success and then calls Finish. Finish tells the outcome and, on success, loads the active scene
 * again so that it starts from the restored state.
 */
#include "game/profile/RestoreGameDataPopup.h"

#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/SmallLoadingUI.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/save/PlayerStorage.h"
#include "game/settings/PlayerProgress.h"

REGISTER(RestoreGameDataPopup);

void RestoreGameDataPopup::OnIdChanged() { restoreButton->interactable = !backupDataId->Value().empty(); }

void RestoreGameDataPopup::OnRestoreDataButtonClicked() {
  if (GameConfig::IS_CALL_API_REQUEST <= 0) return Finish(false);
  // Worked out before the request goes out, while the stored id is still the one from before the
  // restore.
  const bool isOwnKept =
      PlayerStorage::HasBackupDataId() && backupDataId->Value() != PlayerStorage::GetBackupDataId();
  // The popup may be gone when the answer comes: hiding the loading and taking over the progress
  // don't need it, only Finish does.
  const auto finish = [self = Ref(this), isOwnKept](bool isBack) {
    SmallLoadingUI::Instance()->HideLoading();
    if (isBack) Preferences::SetInt(kIsBackupKept, isOwnKept);
    if (isBack) TakeOverProgress();
    if (self) self->Finish(isBack);
  };
  SmallLoadingUI::Instance()->ShowLoading(true);  // the backup takes the place of what would be won meanwhile
  BackupServiceClient::Restore(
      backupDataId->Value(), [finish] { finish(true); }, [finish] { finish(false); });
}

void RestoreGameDataPopup::Finish(bool isBack) {
  ToastManager::Tell(isBack ? "Restore data successfully!"
                            : "Failed to restore data! Your backup data id may be expired.");
  if (isBack) Scenes::Load(Scenes::ActiveName());
}
