#include "game/menus/LevelController.h"

REGISTER(LevelController);
