/*
 * Keeps the shown name and picture up to date and opens the popups that change them. Enable()
 * reads the stored name, while Start() subscribes to the popup's event, so that a new name shows
 * at once. The picture may arrive later, through a callback.
 */
#include "game/profile/PlayerNameButtonController.h"

#include "engine/platform/Window.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/profile/PlayerInfoController.h"
#include "game/profile/PlayerNamePopup.h"
#include "game/profile/PlayerStatisticsUI.h"
#include "game/profile/SelectPlayerAvatarPopup.h"
#include "game/save/PlayerStorage.h"

REGISTER(PlayerNameButtonController);

// Also in a language that was chosen since.
void PlayerNameButtonController::Enable() {
  playerName->text =
      PlayerStorage::HasPlayerName() ? PlayerStorage::GetPlayerName() : Translated("Anonymous");
}

void PlayerNameButtonController::Start() {
  playerNamePopup->ChangePlayerNameEvent.Add(Bind([this](const std::string& name) {
    playerName->text = name;
    // The statistics may advise the player to choose a name first; with the name stored, that
    // advice has to be written again.
    if (auto* statistics = Get<PlayerStatisticsUI>()) statistics->Enable();
  }));
  if (!playerAvatarImg) return;
  PlayerInfoController::Instance()->GetAvatarIcon(PlayerStorage::GetAvatarId(),
                                                  Bind([this](const std::shared_ptr<Sprite>& icon) {
                                                    playerAvatarImg->sprite = icon.get();
                                                    // The image gets a bare pointer. Without this holder
                                                    // a downloaded picture would be destroyed when the
                                                    // callback's pointer goes.
                                                    avatar_ = icon;
                                                  }));
}

void PlayerNameButtonController::OnPlayerNameEdittingButtonClicked() {
  playerNamePopup->Object()->SetActive(true);
}

// The rows of pictures are made for an upright screen.
void PlayerNameButtonController::OpenSelectPlayerAvatarPopup() {
  if (!Screen::IsLandscape(Screen::Orientation())) selectPlayerAvatarPopup->Open();
}
