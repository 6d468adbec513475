/*
 * Loading the list and unlocking defaults both return at once with no effect.
 */
#include "game/selection/ListCharacterController.h"

REGISTER(ListCharacterController);

void ListCharacterController::LoadListCharacter() {}
void ListCharacterController::UnlockCharacterDefault() {}
