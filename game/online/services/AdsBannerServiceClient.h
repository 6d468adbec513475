#pragma once

#include <vector>

#include "game/online/CloudServiceClient.h"
#include "game/save/AdsBannerStorage.h"
#include "game/save/RawCloudAdsBanner.h"

// The promotional banners, and what players did with them.
class AdsBannerServiceClient : public CloudServiceClient {
 public:
  static void GetBanners(OnSuccess<CloudAdsBannerCollection> onSuccess, OnFailed onFailed = {});
  // How these end is only logged.
  static void OnBannerClicked(const std::string& bannerId);
  static void OnBannerViewed(const std::string& bannerIds);
  static void SubmitBannerEvents(const std::vector<BannerCounter>& counters);
};
