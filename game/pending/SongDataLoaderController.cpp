/*
 * Wake records the component in ins, replacing any earlier value.
 */
#include "game/online/SongDataLoaderController.h"

REGISTER(SongDataLoaderController);

void SongDataLoaderController::Wake() { ins = this; }
