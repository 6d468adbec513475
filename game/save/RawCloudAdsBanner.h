#pragma once
// Promotional banners as the backend and the song catalogue deliver them.

#include <string>
#include <vector>

#include "engine/core/Fields.h"

struct RawCloudAdsBanner {
  std::string id;
  std::string adsId;  // its kind: "home-banner", "home-fullscreen", "support", "force-update", "local"
  std::string text;
  std::string url;
  std::string bgUrl;
  std::string imageUrl;
  std::vector<std::string> gamePackageIds;
  std::string gameVersion;
  std::string screenId;
  std::string screenName;
  int screenType = 0;
  std::string description;

  FIELDS(id, adsId, text, url, bgUrl, imageUrl, gamePackageIds, gameVersion, screenId, screenName, screenType,
         description)
};

struct CloudAdsBannerCollection {
  std::vector<RawCloudAdsBanner> banners;
  std::vector<std::string> bannerOrders;
  std::string savedDate;  // empty when there are none: they have to be fetched

  FIELDS(banners, bannerOrders, savedDate)
};
