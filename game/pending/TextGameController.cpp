#include "game/modes/TextGameController.h"

void TextGameController::Play(int) {}
