/*
 * Answers banner bookkeeping with empty results. Clicks, views and cached banners passed in are
 * not kept, so the matching reads return false or empty collections.
 */
#include "game/save/AdsBannerStorage.h"

#include "game/ads/CloudAdsBanner.h"

void AdsBannerStorage::MarkBannerClicked(const std::string&) {}
bool AdsBannerStorage::IsBannerClicked(const std::string&) { return false; }
void AdsBannerStorage::CountBannerViews(const std::vector<std::string>&) {}
std::vector<BannerCounter> AdsBannerStorage::GetBannerCounters() { return {}; }
std::vector<BannerCounter> AdsBannerStorage::TakeBannerCounters() { return {}; }
CloudAdsBannerCollection AdsBannerStorage::GetCachedBanners() { return {}; }
void AdsBannerStorage::SetCachedBanners(const CloudAdsBannerCollection&) {}
void AdsBannerStorage::SetBannerEventSubmissionNow() {}
// The answer does not depend on SetBannerEventSubmissionNow, so a caller that submits when this is
// true does not submit.
bool AdsBannerStorage::IsBannerEventSubmissionDue() { return false; }
