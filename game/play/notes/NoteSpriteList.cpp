#include "game/play/notes/NoteSpriteList.h"

REGISTER(NoteSpriteList);
