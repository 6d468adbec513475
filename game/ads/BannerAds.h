#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

struct BannerData {
  std::string gameId;
  std::string adsId;
  std::string url;
  std::string imageUrl;
  std::string bgUrl;
  std::string text;
  std::string week;  // the title, where it stands in a week's place

  FIELDS(gameId, adsId, url, imageUrl, bgUrl, text, week)
};

// A banner for other games of the house, also in place of weeks that this game doesn't have.
class BannerAds : public Component {
 public:
  static inline std::vector<BannerData> listWeekBanner;

  void SetData(const BannerData& banner);
};
