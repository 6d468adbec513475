/*
 * Gives out the ad ids of the game: Get loads the asset and lays the non-empty values of
 * GameConfig over it, and IdOf picks the id for one kind of ad.
 */
#include "game/ads/AdsData.h"

#include "engine/assets/Resources.h"
#include "game/basis/GameConfig.h"

REGISTER(AdsData);

const AdsData& AdsData::Get() {
  static const AdsData none;
  auto* data = Resources::Load<AdsData>("AndroidAdsData");
  // A missing asset gives an object with empty ids, so callers don't have to test for null.
  if (!data) return none;
  const std::pair<std::string*, const std::string&> remote[] = {
      {&data->MEDIATION_APP_ID, GameConfig::MEDIATION_ADS_ID},
      {&data->banner_id, GameConfig::ADNET_BANNER_ID},
      {&data->banner_no_refresh_id, GameConfig::ADNET_BANNER_NO_REFRESH_ID},
      {&data->full_video_id, GameConfig::ADNET_FULL_ID},
      {&data->reward_video_id, GameConfig::ADNET_REWARD_ID},
      {&data->reward_full_id, GameConfig::ADNET_REWARD_FULL_ID},
      {&data->app_open_ad_id, GameConfig::ADNET_OPEN_ADS_ID}};
  for (const auto& [id, value] : remote)
    if (!value.empty()) *id = value;
  return *data;
}

const std::string& AdsData::IdOf(AdKind kind) const {
  switch (kind) {
    case AdKind::Banner: return banner_id;
    case AdKind::BannerNoRefresh: return banner_no_refresh_id;
    case AdKind::Rewarded: return reward_video_id;
    case AdKind::RewardedInterstitial: return reward_full_id;
    case AdKind::AppOpen: return app_open_ad_id;
    // Upright and landscape interstitials both end here and share one id.
    default: return full_video_id;
  }
}
