/*
 * Fills the cells of the part list and passes clicks on to the CharacterMakerGameController.
 * Whether a cell is marked follows from the controller's data, not from the cell's own past.
 */
#include "game/loopmixer/maker/CharacterPartItemUI.h"

#include "engine/ui/Image.h"
#include "game/loopmixer/maker/CharacterMakerGameController.h"

REGISTER(CharacterPartItemUI);
REGISTER(CharacterPartItemRowUI);

void CharacterPartItemUI::SetData(const CharacterPartData& part) {
  CharacterMakerGameController& maker = *CharacterMakerGameController::instance;
  characterPartData = &part;
  icon->sprite = part.icon;
  const bool isChosen = maker.characterMakerData.IdOf(part.type) == part.id;
  iconSelected->SetActive(isChosen);
  // Enters this cell as the current one, so that the next choice removes the mark from the right
  // cell.
  if (isChosen) maker.currentSelectedCharacterPartItemUI = this;
}

void CharacterPartItemUI::OnClick() {
  CharacterMakerGameController::instance->OnSelectCharacterPart(this);
  // Must follow the call above, which takes the mark from the former cell, possibly this one.
  iconSelected->SetActive(true);
}

void CharacterPartItemRowUI::SetData(const std::vector<const CharacterPartData*>& parts) {
  listCharacterPartData = parts;
  for (size_t i = 0; i < listCharacterPartItemUIs.size(); ++i) {
    const bool isUsed = i < parts.size();
    if (isUsed) listCharacterPartItemUIs[i]->SetData(*parts[i]);
    // In a last row of one part and three items, the second and third are hidden and keep their
    // old data.
    listCharacterPartItemUIs[i]->Object()->SetActive(isUsed);
  }
}
