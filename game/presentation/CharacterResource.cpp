/*
 * Runs REGISTER for CharacterResource, at file level and without further code.
 */
#include "game/presentation/CharacterResource.h"

REGISTER(CharacterResource);
