/*
 * Registers two classes, TestGameConfig and DataEventHandler, and does nothing else.
 */
#include "game/stage/DataEventHandler.h"

REGISTER(TestGameConfig);
REGISTER(DataEventHandler);
