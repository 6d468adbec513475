/*
 * Runs REGISTER for GameUI; no method of it is defined here.
 */
#include "game/presentation/GameUI.h"

REGISTER(GameUI);
