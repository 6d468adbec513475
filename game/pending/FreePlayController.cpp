/*
 * Registers FreePlayController and ends a song search at once, without results.
 */
#include "game/menus/FreePlayController.h"

REGISTER(FreePlayController);

Routine<> FreePlayController::SearchSong(std::string) { co_return; }
