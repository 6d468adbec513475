/*
 * Uses one score pattern whoever plays, leaving out misses and the singer.
 */
#include "game/hud/CharacterTestGameUI.h"

REGISTER(CharacterTestGameUI);

void CharacterTestGameUI::UpdateScoreInfo() {
  ShowScoreInfo("{4} | Speed:x{5:0.#}\n Score:{0} | Accuracy:{2}% | Rating:{7}");
}
