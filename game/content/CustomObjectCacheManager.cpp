/*
 * Registers CustomObjectCacheManager through the REGISTER macro and does nothing else.
 */
#include "game/content/CustomObjectCacheManager.h"

REGISTER(CustomObjectCacheManager);
