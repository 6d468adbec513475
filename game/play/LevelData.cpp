/*
 * Passes LevelData to the REGISTER macro at namespace scope.
 */
#include "game/play/LevelData.h"

REGISTER(LevelData);
