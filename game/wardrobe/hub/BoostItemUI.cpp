/*
 * Fits the strip to the game mode each time it is enabled, and leads from its buttons to the lists
 * of the selection hub. Every click handler hands GoTo the hub method that opens its list.
 */
#include "game/wardrobe/hub/BoostItemUI.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/rewards/boosts/BoostItem.h"
#include "game/wardrobe/hub/SelectCharacterViewUI.h"

REGISTER(BoostItemUI);

// Characters are tried out as they are.
void BoostItemUI::Enable() {
  const GameMode mode = LevelController::ins->gameMode;
  const bool isShown = mode != GameMode::CharacterTest && mode != GameMode::CharacterTestV2;
  choices->SetActive(isShown);
  Get<Image>()->SetEnabled(isShown);
  // Moving the bottom edge down by this element's height gives the songs that space: at a height
  // of 120 it goes to -120.
  songs->SetBottom(isShown ? 0 : -UiRect::Of(*Object()).Size().y);  // else they have its room
  for (const Ref<BoostItem>& item : boostItems) {
    if (!item) continue;
    item->CheckAndShowBoostItem();
    // Has to follow CheckAndShowBoostItem, which might otherwise show the item again.
    if (mode == GameMode::TwoVesker) item->Object()->SetActive(false);  // nothing helps one of two
  }
}

void BoostItemUI::GoTo(void (SelectCharacterViewUI::*open)()) {
  SelectCharacterViewUI* hub = Scenes::FindFirst<SelectCharacterViewUI>(true);
  if (!hub) return freePlay->SetActive(false);
  // Hides the screen and records it before the list opens, so that the hub's Close can bring it
  // back.
  hub->ComeFrom(freePlay);
  (hub->*open)();
}

void BoostItemUI::OnClickListBoyfriends() { GoTo(&SelectCharacterViewUI::OpenListBoyfriends); }
void BoostItemUI::OnClickListNotes() { GoTo(&SelectCharacterViewUI::OpenListNotes); }
void BoostItemUI::OnClickListMaps() { GoTo(&SelectCharacterViewUI::OpenListMaps); }
void BoostItemUI::OnClickListSongs() { GoTo(&SelectCharacterViewUI::OpenListSongs); }
void BoostItemUI::OnClickListHealthBars() { GoTo(&SelectCharacterViewUI::OpenListHealthBars); }
void BoostItemUI::OnClickTouchEffectButton() { GoTo(&SelectCharacterViewUI::OpenListTouchEffect); }
void BoostItemUI::OnClickComboTextButton() { GoTo(&SelectCharacterViewUI::OpenListComboText); }
void BoostItemUI::OnClickComboTextEachTurnButton() {
  GoTo(&SelectCharacterViewUI::OpenListComboTextEachTurn);
}
void BoostItemUI::OnClickCountDownButton() { GoTo(&SelectCharacterViewUI::OpenListCountDownStartGame); }
