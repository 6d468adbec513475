#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/online/BannerData.h"

// A banner for other games of the house, also in place of weeks that this game doesn't have. Not built yet:
// it stays empty.
class BannerAds : public Component {
 public:
  static inline std::vector<BannerData> listWeekBanner;

  void SetData(const BannerData& banner);
};
