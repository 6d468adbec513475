#pragma once
// The one entry for ads: shows them, when one is due, and tells how it went.

#include <functional>

#include "engine/scene/Component.h"

class AdsManager : public Component {
 public:
  static inline Ref<AdsManager> ins;

  using Callback = std::function<void()>;

  // Real time of the last ones.
  float LastTimeShowAdsFullVideo = -1000000;  // at a main break
  float LastTimeShowAdsFullVideo2 = 0;        // anywhere
  float lastTimeShowAdsReward = 0;
  bool isShowingRewardAds = false;
  bool isShowingFullVideoAds = false;
  bool isInitAds = false;
  bool adsRemoved = false;

  // A full-screen ad between two things. `isMain`: at a main break, such as the end of a song. `onShown`
  // tells at once whether there is one; only then does `onClosed` follow.
  void ShowAdsAndLoading(bool isMain, std::function<void(bool)> onShown, Callback onClosed = {});
  // One that the player has asked for. Exactly one of the three is called.
  void ShowRewardedAd(Callback onSuccess, Callback onFail = {}, Callback onSkip = {},
                      bool hideLoading = true);
  void ShowRewardedInterstitialAd(Callback onSuccess, Callback onFail = {}, Callback onSkip = {});
  bool IsRewardedInterstitialAdReady();

  // ---- The banner at the foot of the screen ----
  void showBannerView(bool checkGameScene = false);
  void hideBannerView(bool force = false);
  bool IsBannerDisplayed() const;
  float GetBannerWidth() const;  // in pixels
  float GetBannerHeight() const;
  bool IsBannerNoRefreshInGameEnable() const;

  void Init(bool consent = true);
  void UpdateVolume();
  void RemoveAdsSuccess();

  ACTIONS(Init, RemoveAdsSuccess, showBannerView, hideBannerView)
};
