#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/core/Fields.h"

// A banner of the house, as its own server delivers it.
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

// Fetched once, for all places that show one.
struct HouseBanners {
  static inline std::optional<std::vector<BannerData>> listBanner;  // none yet
  static inline std::vector<BannerData> listWeekBanner;             // for weeks that this game doesn't have
};
