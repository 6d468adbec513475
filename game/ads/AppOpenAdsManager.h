#pragma once

#include <functional>

#include "engine/core/DateTime.h"
#include "engine/platform/Window.h"
#include "engine/services/AdNetwork.h"
#include "game/basis/Singleton.h"

// Ads that cover the screen when the player comes to the game, or back to it.
class AppOpenAdsManager : public Singleton<AppOpenAdsManager> {
 public:
  float lastTimeShowAppOpenAd = -1000000;  // in real time; to be set where the next one shall wait

  // Newcomers are left alone. `onLoaded` is called only if there is one.
  void AppOpen_LoadAds(std::function<void()> onLoaded = {});
  // `checkOtherAds`: not while another ad is on its way, nor soon after one.
  bool AppOpen_IsAdAvailable(bool checkOtherAds) const;
  void AppOpen_ShowAdIfAvailable(bool checkOtherAds);
  // The player looks elsewhere, or at the ad that greets them then.
  bool IsPlayerAway() const { return isShowing_ || !Window::IsFocused(); }

  void Away(bool isAway) override;
  void OnNews(AdNews news, const std::string& reason);

 private:
  static bool IsWanted();
  void OnOver();

  std::function<void()> onLoaded_;
  DateTime loadedAt_;
  bool isShowing_ = false;
  bool isMusicPaused_ = false;
  int showCount_ = 0;  // since the start of the game
};
