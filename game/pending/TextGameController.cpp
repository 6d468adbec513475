#include "game/minigames/TextGameController.h"

void TextGameController::Play(int) {}
