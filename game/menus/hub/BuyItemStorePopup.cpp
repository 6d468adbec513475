/*
 * Only registers BuyItemStorePopup, which comes from the included header.
 */
#include "game/rewards/BuyItemStorePopup.h"

REGISTER(BuyItemStorePopup);
