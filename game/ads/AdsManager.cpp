#include "game/ads/AdsManager.h"

REGISTER(AdsManager);
