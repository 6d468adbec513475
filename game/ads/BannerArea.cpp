/*
 * Registers the component with the engine; nothing else happens here.
 */
#include "game/ads/BannerArea.h"

REGISTER(BannerArea);
