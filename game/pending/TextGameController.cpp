/*
 * Play ignores its number and shows nothing.
 */
#include "game/stage/TextGameController.h"

void TextGameController::Play(int) {}
