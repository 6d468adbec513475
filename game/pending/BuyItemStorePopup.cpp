/*
 * Opens no popup and runs neither callback, so the caller gets no outcome.
 */
#include "game/rewards/BuyItemStorePopup.h"

void BuyItemStorePopup::Show(Ref<BoostItem>, std::function<void()>, std::function<void()>) {}
