#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"

struct CloudAdsBannerCollection;

// How often a banner was seen and tapped since the backend was last told.
struct BannerCounter {
  std::string bannerId;
  int clicked = 0;
  int viewed = 0;

  FIELDS(bannerId, clicked, viewed)
};

// What is known of the promotional banners: the last list from the backend, taps and views.
class AdsBannerStorage {
 public:
  static void MarkBannerClicked(const std::string& bannerId);
  static bool IsBannerClicked(const std::string& bannerId);
  static void CountBannerViews(const std::vector<std::string>& bannerIds);
  static std::vector<BannerCounter> GetBannerCounters();
  static std::vector<BannerCounter> TakeBannerCounters();  // and starts over

  static CloudAdsBannerCollection GetCachedBanners();  // an expired one when there is none
  static void SetCachedBanners(const CloudAdsBannerCollection& banners);

  // The backend is told once a day.
  static void SetBannerEventSubmissionNow();
  static bool IsBannerEventSubmissionDue();
};
