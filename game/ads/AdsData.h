#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/services/AdNetwork.h"

// What the ad networks know this game by. Remote values take the place of what the asset says.
class AdsData : public Asset {
 public:
  std::string MEDIATION_APP_ID;
  std::string banner_id, banner_no_refresh_id;
  std::string full_video_id, reward_video_id, reward_full_id, app_open_ad_id;

  static const AdsData& Get();
  const std::string& IdOf(AdKind kind) const;

  FIELDS(MEDIATION_APP_ID, banner_id, banner_no_refresh_id, full_video_id, reward_video_id, reward_full_id,
         app_open_ad_id)
};
