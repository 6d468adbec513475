/*
 * Registers BannerAds and ignores the banner data it is given.
 */
#include "game/ads/BannerAds.h"

REGISTER(BannerAds);

void BannerAds::SetData(const BannerData&) {}
