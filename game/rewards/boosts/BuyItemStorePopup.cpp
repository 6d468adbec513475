/*
 * Sells boosts for the BoostItem that opened it. Show keeps the item and its two callbacks, and
 * the count chosen by the player sets the price. Coins and ads both end in Sell, which grants the
 * boosts, calls onBought and closes the popup, while an ad that wasn't watched leaves it open.
 */
#include "game/rewards/boosts/BuyItemStorePopup.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/rewards/Grant.h"
#include "game/rewards/boosts/BoostItem.h"
#include "game/save/SaveStore.h"

REGISTER(BuyItemStorePopup);

void BuyItemStorePopup::Show(Ref<BoostItem> item, std::function<void()> onBought,
                             std::function<void()> onAdNotWatched) {
  boostItem_ = item;
  onBought_ = std::move(onBought);
  onAdNotWatched_ = std::move(onAdNotWatched);
  // An item may lack its icon or text; those shown here then stay as they were.
  if (item->icon) itemIconLeft->sprite = itemIconRight->sprite = item->icon->sprite;
  if (item->txtInfo) itemTextLeft->text = itemTextRight->text = Translated(item->txtInfo->text);
  SetCount(1);
  Object()->SetActive(true);
}

int BuyItemStorePopup::Price() const { return itemCount_ * GameConfig::NUM_COIN_PER_ITEM; }

void BuyItemStorePopup::SetCount(int count) {
  // Never below 1, so the price can't drop to nothing or turn negative.
  itemCount_ = std::max(count, 1);
  numItemTextLeft->text = "x" + std::to_string(itemCount_);
  numCoinItemTextLeft->text = std::to_string(Price());
}

void BuyItemStorePopup::OnBuyByCoin() {
  if (SaveStore::GetCoins() >= Price()) return Sell(itemCount_, Price());
  ToastManager::Tell("Not enough coin!");
}

void BuyItemStorePopup::OnBuyByAds() {
  const auto stay = Bind([this] { onAdNotWatched_(); });
  if (!AdsManager::ins) return onAdNotWatched_();
  // An ad gives one boost, whatever count is chosen.
  AdsManager::ins->ShowRewardedAd(Bind([this] { Sell(1, 0); }), stay, stay);
}

void BuyItemStorePopup::Sell(int count, int price) {
  if (!boostItem_) return;
  // The price goes in as negative coins. The grant comes before onBought, because the item takes
  // one of these boosts at once.
  Grant{.coins = -price, .boosts = {{boostItem_->boostType, count}}}.Give();
  ToastManager::Tell("Successfully");
  onBought_();
  Object()->SetActive(false);
}
