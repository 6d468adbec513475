/*
 * Fills the list with one item for each character of the config and grants the characters that are
 * open from the start. Unlock is shared with the items, which call it after an ad.
 */
#include "game/modes/voices/ListCharacterController.h"

#include <algorithm>

#include "engine/core/Split.h"
#include "engine/scene/SceneObject.h"
#include "game/basis/GameConfig.h"
#include "game/modes/voices/CharacterItemUI.h"
#include "game/save/SaveStore.h"

REGISTER(ListCharacterController);

void ListCharacterController::LoadListCharacter() {
  if (isLoaded || !characterConfig) return;
  // Must come before the items are made, because each reads its unlock flag in SetInfo.
  UnlockCharacterDefault();
  isLoaded = true;
  for (size_t i = 0; i < characterConfig->characterData.size(); ++i)
    Instantiate(itemTemplate, container)->SetInfo(int(i), characterConfig->characterData[i]);
}

void ListCharacterController::UnlockCharacterDefault() {
  for (const std::string& id : SplitFilled(GameConfig::UNLOCK_CHARACTER_ID_DEFAULT, ",")) {
    // A default id that the config doesn't have is passed over.
    const auto found = std::ranges::find(characterConfig->characterData, id, &CharacterData::characterID);
    if (found != characterConfig->characterData.end()) Unlock(*found);
  }
}

void ListCharacterController::Unlock(const CharacterData& data) {
  SaveStore::SetCharacterUnlockFlag(data.characterID, 1);
  // Opens one song along with the character, so there is something to play at once. A character
  // without songs gets only its own flag.
  if (!data.songIds.empty()) SaveStore::SetCharacterTestSongUnlocked(data.songIds[0], data.characterID, 1);
}
