#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/online/BannerData.h"

struct BannerDataList {
  std::vector<BannerData> list;
  FIELDS(list)
};

namespace GSHelper {

std::string OwnGameId();  // as that server knows this game
std::string BannerRequest(const std::string& gameId, const std::string& adsId);

// Asks the callback server for the banners of a game. None when it has no answer; nothing is called while
// requests are switched off.
void RQGetAdsData(const std::string& gameId, const std::string& adsId,
                  std::function<void(const BannerDataList*)> callback);

// None for an error page, a refusal or an empty answer.
bool ReadBanners(const std::string& reply, BannerDataList& banners);

}  // namespace GSHelper
