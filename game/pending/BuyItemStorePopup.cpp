#include "game/menus/BuyItemStorePopup.h"

void BuyItemStorePopup::Show(Ref<BoostItem>, std::function<void()>, std::function<void()>) {}
