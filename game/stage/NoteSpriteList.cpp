/*
 * Registers the NoteSpriteList class and does nothing else.
 */
#include "game/stage/NoteSpriteList.h"

REGISTER(NoteSpriteList);
