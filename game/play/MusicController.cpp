#include "game/play/MusicController.h"

REGISTER(MusicController);
