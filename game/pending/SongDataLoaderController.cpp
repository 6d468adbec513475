#include "game/content/SongDataLoaderController.h"

REGISTER(SongDataLoaderController);

void SongDataLoaderController::Wake() { ins = this; }
