#pragma once

#include <functional>

#include "game/basis/Singleton.h"

// Ads that cover the screen when the player comes to the game. Not built yet: there never is one.
class AppOpenAdsManager : public Singleton<AppOpenAdsManager> {
 public:
  // `onLoaded` is called only if there is one.
  void AppOpen_LoadAds(std::function<void()> onLoaded = {});
  void AppOpen_ShowAdIfAvailable(bool checkOtherAds);
};
