/*
 * Runs REGISTER for two types, CharacterResourceCollection and ResourceManager.
 */
#include "game/presentation/ResourceManager.h"

REGISTER(CharacterResourceCollection);
REGISTER(ResourceManager);
