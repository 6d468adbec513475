/*
 * Registers the moving pictures of a note's parts for packs.
 */
#include "game/play/notes/NoteSpriteList.h"

#include "engine/assets/PackClasses.h"

REGISTER_FOR_PACKS(NoteSpriteList);
