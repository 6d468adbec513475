/*
 * Registers the component with the engine and holds no logic of its own.
 */
#include "game/play/NoteMappingData.h"

REGISTER(NoteMappingData);
