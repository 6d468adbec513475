/*
 * Registers SelectedCharacterResource and does nothing else.
 */
#include "game/selection/SelectedCharacterResource.h"

REGISTER(SelectedCharacterResource);
