#pragma once

#include <string>

#include "game/basis/Singleton.h"

// Who taps the ad banner, and is away for a while because of it, gets a lucky star in their song.
class AdBannerRewardController : public SingletonBehaviour<AdBannerRewardController> {
 public:
  bool isGetReward = false;  // once in a scene

  void Wake() override;
  void Away(bool isAway) override;

  void SetTimeClickBanner();
  void CheckAndShowPopupAfterClickBanner();

 private:
  static void ShowAway(int seconds, bool isEarned);
};
