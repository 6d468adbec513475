/*
 * Shows nothing for a combo count, in play or in preview.
 */
#include "game/presentation/ComboTextEffect.h"

void ComboTextEffect::ShowComboText(int) {}
void ComboTextEffect::Preview(int) {}
