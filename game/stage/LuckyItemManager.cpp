/*
 * Registers the lucky item component and does nothing else.
 */
#include "game/stage/LuckyItemManager.h"

REGISTER(LuckyItemManager);
