#pragma once

#include <functional>

#include "engine/scene/Component.h"

class BoostItem;

// Sells boosts, for coins or for an ad.
class BuyItemStorePopup : public Component {
 public:
  // `onAdNotWatched`: there was none, or the player left it.
  void Show(Ref<BoostItem> item, std::function<void()> onBought, std::function<void()> onAdNotWatched);
};
