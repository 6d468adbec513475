/*
 * Runs REGISTER for CharacterConfig, outside any function, and defines no methods.
 */
#include "game/presentation/CharacterConfig.h"

REGISTER(CharacterConfig);
