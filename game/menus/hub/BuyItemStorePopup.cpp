#include "game/menus/hub/BuyItemStorePopup.h"

REGISTER(BuyItemStorePopup);
