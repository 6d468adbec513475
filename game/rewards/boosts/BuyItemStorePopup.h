#pragma once

#include <functional>

#include "engine/scene/Component.h"

class BoostItem;
class Image;
class Text;

// Sells boosts of one kind: as many as the player likes for coins, or one for an ad.
class BuyItemStorePopup : public Component {
 public:
  Ref<Image> itemIconLeft, itemIconRight;
  Ref<Text> itemTextLeft, itemTextRight;
  Ref<Text> numItemTextLeft, numCoinItemTextLeft;

  // `onAdNotWatched`: there was none, or the player left it.
  void Show(Ref<BoostItem> item, std::function<void()> onBought, std::function<void()> onAdNotWatched);

  void OnInCrease() { SetCount(itemCount_ + 1); }
  void OnDecrease() { SetCount(itemCount_ - 1); }
  void OnBuyByCoin();
  void OnBuyByAds();

  FIELDS(itemIconLeft, itemIconRight, itemTextLeft, itemTextRight, numItemTextLeft, numCoinItemTextLeft)
  ACTIONS(OnInCrease, OnDecrease, OnBuyByCoin, OnBuyByAds)

 private:
  void SetCount(int count);
  int Price() const;
  void Sell(int count, int price);

  int itemCount_ = 1;
  Ref<BoostItem> boostItem_;
  std::function<void()> onBought_, onAdNotWatched_;
};
