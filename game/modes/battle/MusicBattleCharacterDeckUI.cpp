/*
 * Shows one singer's icon and numbers as a card and plays it into the selected place when tapped.
 * A played card turns dark and stays so until the battle deals it another singer. The card holds
 * the singer of the pool itself, and the slot decides whether that one or a copy fights.
 */
#include "game/modes/battle/MusicBattleCharacterDeckUI.h"

#include "engine/assets/PackClasses.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/loopmixer/mix/LoopCharacter.h"
#include "game/loopmixer/mix/MusicBattleCharacter.h"
#include "game/modes/battle/MusicBattleGameController.h"

REGISTER_FOR_PACKS(MusicBattleCharacterDeckUI);

void MusicBattleCharacterDeckUI::SetCharacter(Ref<LoopCharacter> next) {
  character = next;
  icon->sprite = next->icon;
  isUsed = false;
  const MusicBattleCharacter& numbers = *next->musicBattleCharacter;
  if (healthText) healthText->text = std::to_string(numbers.maxHp);
  if (attackText) attackText->text = std::to_string(numbers.attack);
  if (defenseText) defenseText->text = std::to_string(numbers.defense);
  if (gFast) gFast->SetActive(numbers.speed > 1);
  UpdateIconState();
}

void MusicBattleCharacterDeckUI::UpdateIconState() {
  icon->color = isUsed ? Color{0.2f, 0.2f, 0.2f, 1} : Color{1, 1, 1, 1};
}

void MusicBattleCharacterDeckUI::OnClick() {
  MusicBattleGameController& battle = *MusicBattleGameController::instance;
  // Without a free place the selected slot is null and the tap does nothing.
  if (isUsed || !battle.CanPickCharacter(*this, battle.currentSlotSelected)) return;
  isUsed = true;
  battle.PickCharacter(*this, battle.currentSlotSelected);
  // After the pick, because the place just filled must no longer count as empty.
  battle.SelectNextSlot();
  UpdateIconState();
}
