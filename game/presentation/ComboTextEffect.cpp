/*
 * Runs REGISTER for ComboTextEffect, and holds no logic of its own.
 */
#include "game/presentation/ComboTextEffect.h"

REGISTER(ComboTextEffect);
