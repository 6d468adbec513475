#pragma once
// The one entry for ads: shows them, when one is due, and tells how it went.

#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string>

#include "engine/core/DateTime.h"
#include "engine/scene/Component.h"
#include "engine/services/AdNetwork.h"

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
  bool isShowBanner = false;

  // A full-screen ad between two things. `isMain`: at a main break, such as the end of a song. `onShown`
  // tells at once whether there is one; only then does `onClosed` follow.
  void ShowAdsAndLoading(bool isMain, std::function<void(bool)> onShown, Callback onClosed = {});
  // The same for whoever only wants to go on: when the ad is over, or at once when there is none.
  static void ShowBetween(bool isMain, Callback goOn);
  // What the player sees before such an ad: it has to call what it is given.
  std::function<void(Callback)> beforeAd;
  Event<> onAdShown;

  // One that the player has asked for. Exactly one of the three is called.
  void ShowRewardedAd(Callback onSuccess, Callback onFail = {}, Callback onSkip = {},
                      bool hideLoading = true);
  // The same where there may be no ads at all. That there is none, the player is told.
  static void AskForReward(Callback onSuccess, Callback onFail = {}, Callback onSkip = {});
  void ShowRewardedInterstitialAd(Callback onSuccess, Callback onFail = {}, Callback onSkip = {});
  bool IsRewardedInterstitialAdReady();

  // ---- The banner at the foot of the screen ----
  void showBannerView(bool checkGameScene = false);
  void hideBannerView(bool force = false);
  static void SetBanner(bool shown);  // if there are ads at all
  Event<> onBannerClicked;
  bool IsBannerDisplayed() const;
  float GetBannerWidth() const;  // in pixels
  float GetBannerHeight() const;
  bool IsBannerNoRefreshInGameEnable() const;

  void Wake() override;
  void Away(bool isAway) override;
  // Nothing is loaded before. The player was asked for consent by then.
  void Init(bool consent = true);
  void UpdateVolume();
  void RemoveAdsSuccess();

  ACTIONS(Init, RemoveAdsSuccess, showBannerView, hideBannerView)

 private:
  // Whichever outcome comes first is the only one.
  struct RewardRequest {
    Callback onSuccess, onFail, onSkip;
  };

  void OnNews(AdKind kind, AdNews news, const std::string& reason);
  void ShowInterstitial(bool isMain, std::function<void(bool)> onShown, Callback onClosed);
  void OnFullScreenOver(AdKind kind, bool wasShown);
  void OnRewardedNews(AdKind kind, AdNews news);

  void Request(AdKind kind);
  bool IsStale(AdKind kind) const;
  bool IsReady(AdKind kind) const;
  bool IsInterstitialReady() const;
  bool IsFullScreenAdDue(bool isMain) const;
  void MarkFullScreenAd();
  void Show(AdKind kind);
  void EndReward(Callback RewardRequest::*outcome);
  void ShowBanner(AdKind kind);
  void MeasureBanner(AdKind kind);  // it may have another height in another window
  AdKind BannerInUse() const;

  std::map<AdKind, DateTime> requestedAt_;
  std::set<AdKind> loading_;
  Callback onFullScreenClosed_;
  std::optional<RewardRequest> reward_;
  bool isBeforeAd_ = false;
  bool isInterstitialForReward_ = false;
  bool isBannerWanted_ = true;  // as soon as there is one
};
