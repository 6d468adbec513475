/*
 * Registers BuyItemStorePopup and adds no behaviour of its own here.
 */
#include "game/menus/BuyItemStorePopup.h"

REGISTER(BuyItemStorePopup);
