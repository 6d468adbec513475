/*
 * Shows one character of the list, locked or open according to the save. SetInfo keeps a copy of
 * the data, which the detail button hands to the detail panel and the ad's reward uses for the
 * unlock. Either the lock or the detail button is visible, so a locked character offers no way to
 * its songs from here.
 */
#include "game/modes/voices/CharacterItemUI.h"

#include "game/ads/AdsManager.h"
#include "game/catalogue/characters/SelectedCharacterResource.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/widgets/UiUtils.h"
#include "game/modes/voices/CharacterDetailUI.h"
#include "game/modes/voices/ListCharacterController.h"
#include "game/save/SaveStore.h"

REGISTER(CharacterItemUI);

void CharacterItemUI::SetInfo(int index, const CharacterData& character) {
  id = index;
  data = character;
  icon->sprite = data.characterIcon;
  UiUtils::FitImageHeightToSprite(*icon);
  if (nameText) nameText->text = NameOf(data);
  ShowLock(!SaveStore::IsCharacterUnlockFlagSet(data.characterID));
}

// Searches the catalogue by id. Without a catalogue or a match the bare id serves as the name.
std::string CharacterItemUI::NameOf(const CharacterData& character) {
  const auto& manager = SelectedCharacterResource::Instance()->resourceManager;
  if (manager)
    for (const Ref<CharacterResource>& known : manager->allCharacters)
      if (known && known->id == character.characterID) return known->GetDisplayName();
  return character.characterID;
}

void CharacterItemUI::ShowLock(bool isLocked) {
  iconLock->SetActive(isLocked);
  btnDetail->SetActive(!isLocked);
}

void CharacterItemUI::ShowCharacterDetail() {
  // TestSinger::Current later reads this index to find the singer, so it must match the place in
  // the character config.
  LevelController::ins->currentCharacterIndex = id;
  if (CharacterDetailUI::ins) CharacterDetailUI::ins->Show(id, data);
}

void CharacterItemUI::UnlockCharacter() {
  const auto onFail = [] {
    ToastManager::Tell("No ads or network is not available, please try again later");
  };
  // The flags are saved before the row opens, so a list built later shows the same state. Both
  // other callbacks give the same message and leave the lock on.
  AdsManager::ins->ShowRewardedAd(Bind([this] {
                                    ListCharacterController::Unlock(data);
                                    ShowLock(false);
                                  }),
                                  onFail, onFail);
}
