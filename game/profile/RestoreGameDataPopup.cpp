#include "game/profile/RestoreGameDataPopup.h"

#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/packs/CustomObjectCacheManager.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/profile/PlayerProgress.h"

REGISTER(RestoreGameDataPopup);

void RestoreGameDataPopup::OnIdChanged() { restoreButton->interactable = !backupDataId->Value().empty(); }

void RestoreGameDataPopup::OnRestoreDataButtonClicked() {
  if (GameConfig::IS_CALL_API_REQUEST <= 0) return Finish(false);
  restoreButton->interactable = false;
  BackupServiceClient::Restore(
      backupDataId->Value(),
      [self = Ref(this)] {
        Preferences::Delete(kIsBackupKept);
        CustomObjectCacheManager::Instance()->Clear();
        if (self) self->Finish(true);
      },
      Bind([this] { Finish(false); }));
}

void RestoreGameDataPopup::Finish(bool isBack) {
  restoreButton->interactable = true;
  ToastManager::Instance()->showToast(Translated(
      isBack ? "Restore data successfully!" : "Failed to restore data! Your backup data id may be expired."));
  if (isBack) Scenes::Load(Scenes::ActiveName());
}
