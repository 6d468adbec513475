/*
 * Decides whether an ad may be shown, asks the network for it and passes the outcome to whoever
 * wanted it. Wake hooks into the network, and Init starts it and loads ads ahead of need. A break
 * goes from ShowAdsAndLoading to ShowInterstitial and ends in OnFullScreenOver; a reward goes from
 * ShowRewardedAd through OnRewardedNews, or OnFullScreenOver when an interstitial stands in, to
 * EndReward. The callbacks in onFullScreenClosed_ and reward_ double as the sign that an ad is
 * under way, so they are emptied before they are called.
 */
#include "game/ads/AdsManager.h"

#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/platform/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsData.h"
#include "game/ads/AdsSelfMediation.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/DebugLog.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/overlay/ToastManager.h"
#include "game/foundation/scene/SceneController.h"
#include "game/save/SaveStore.h"
#include "game/save/SettingController.h"

REGISTER(AdsManager);

namespace {

constexpr float kFade = 0.5f;

float Now() { return float(Time::real); }

bool IsBanner(AdKind kind) { return kind == AdKind::Banner || kind == AdKind::BannerNoRefresh; }
bool HasReward(AdKind kind) { return kind == AdKind::Rewarded || kind == AdKind::RewardedInterstitial; }
bool IsInterstitial(AdKind kind) {
  return kind == AdKind::Interstitial || kind == AdKind::LandscapeInterstitial;
}
AdKind InterstitialForScreen() {
  return Screen::Orientation() == ScreenOrientation::LandscapeLeft ? AdKind::LandscapeInterstitial
                                                                   : AdKind::Interstitial;
}

void HideOverlay() {
  if (auto* overlay = Scenes::FindFirst<AlphaLoading>()) overlay->EndLoading(kFade);
}

// The names that the statistics know.
std::string StatisticsName(AdKind kind) {
  switch (kind) {
    case AdKind::LandscapeInterstitial: return "InterstitialLandscape";
    case AdKind::Rewarded: return "rewardBasedVideo";
    case AdKind::RewardedInterstitial: return "rewardedInterstitialAd";
    case AdKind::Banner: return "BannerView";
    case AdKind::BannerNoRefresh: return "BannerViewNoRefresh";
    default: return "Interstitial";
  }
}
std::string LogText(AdKind kind, AdNews news) {
  static const std::map<std::pair<AdKind, AdNews>, std::string> kTexts = {
      {{AdKind::Interstitial, AdNews::Loaded}, "Interstitial ad loaded with response : "},
      {{AdKind::Interstitial, AdNews::LoadFailed}, "interstitial ad failed to load an ad with error : "},
      {{AdKind::Interstitial, AdNews::FailedToShow}, "Fail to show Interstitial ads "},
      {{AdKind::Interstitial, AdNews::Closed}, "Interstitial ad closed"},
      {{AdKind::LandscapeInterstitial, AdNews::Loaded}, "Landscape Interstitial ad loaded with response : "},
      {{AdKind::LandscapeInterstitial, AdNews::LoadFailed},
       "landscape interstitial ad failed to load with error : "},
      {{AdKind::LandscapeInterstitial, AdNews::FailedToShow}, "Fail to show Interstitial ads "},
      {{AdKind::LandscapeInterstitial, AdNews::Closed}, "Interstitial ad closed"},
      {{AdKind::Rewarded, AdNews::Loaded}, "Rewarded ad loaded."},
      {{AdKind::Rewarded, AdNews::LoadFailed}, "Rewarded ad failed to load with error: "},
      {{AdKind::Rewarded, AdNews::FailedToShow}, "Fail to show reward video. Try load again"},
      {{AdKind::Rewarded, AdNews::Closed}, "Done reward video. Try load again"},
      {{AdKind::RewardedInterstitial, AdNews::Loaded}, "Rewarded interstitial ad loaded with response : "},
      {{AdKind::RewardedInterstitial, AdNews::LoadFailed},
       "rewarded interstitial ad failed to load an ad with error : "},
      {{AdKind::RewardedInterstitial, AdNews::Opened}, "Rewarded interstitial ad has presented."},
      {{AdKind::RewardedInterstitial, AdNews::FailedToShow},
       "Rewarded interstitial ad has failed to present."},
      {{AdKind::RewardedInterstitial, AdNews::Closed},
       "Rewarded interstitial ad has dismissed presentation."}};
  const auto found = kTexts.find({kind, news});
  return found == kTexts.end() ? NameOf(kind) + " ad: " + NameOf(news) + " " : found->second;
}
}  // namespace

void AdsManager::Wake() {
  // A second manager removes itself before it can hook in, so the handlers below are added once.
  if (ins) return DestroyLater(Object());
  ins = this;
  Scenes::KeepForever(Object());
  // The wrapper has to be in place before onNews is set: it takes over the news of the network
  // inside it, and the handler below must belong to the outer one.
  if (GameConfig::IS_FORCE_SHOW_ENGINE_ADS >= 1)
    AdNetwork::Use(std::make_unique<AdsSelfMediation>(AdNetwork::Take()));
  AdNetwork::Get().onNews =
      Bind([this](AdKind kind, AdNews news, const std::string& reason) { OnNews(kind, news, reason); });
  SettingController::onVolumeChange.Add(Bind([this](float) { UpdateVolume(); }));
  Screen::OnResize().Add(Bind([this] {
    if (isShowBanner) MeasureBanner(BannerInUse());
  }));
  SceneController::interlude = [](Callback goOn) { ShowBetween(false, goOn); };
}

void AdsManager::Init(bool) {
  if (isInitAds) return;
  AdNetwork::Get().Start(AdsData::Get().MEDIATION_APP_ID);
  adsRemoved = SaveStore::IsAdsRemoved();
  for (const auto& [name, kind] : NamesOf(AdKind{}).All())
    if (AdKind(kind) != AdKind::AppOpen) Request(AdKind(kind));
  isInitAds = true;
  UpdateVolume();
}

void AdsManager::Away(bool isAway) {
  if (!isInitAds) return;
  UpdateVolume();
  if (isAway) return;
  // On return, ads that were asked for too long ago are loaded anew. The copy keeps the loop apart
  // from requestedAt_, which Request writes to.
  for (const auto& [kind, time] : std::map(requestedAt_))
    if (!IsBanner(kind) && IsStale(kind)) Request(kind);
}

void AdsManager::UpdateVolume() {
  if (isInitAds) AdNetwork::Get().SetVolume(GameConfig::ADNET_ADS_VOLUME * SettingController::CurrentVolume);
}

void AdsManager::RemoveAdsSuccess() {
  adsRemoved = true;
  hideBannerView(true);
}

// ---- What is loaded ----------------------------------------------------------------------------------

// Who paid for a game without ads can still ask for those that earn something.
void AdsManager::Request(AdKind kind) {
  if (adsRemoved && !HasReward(kind)) return;
  if (kind == AdKind::BannerNoRefresh && !IsBannerNoRefreshInGameEnable()) return;
  // One request per kind is open at a time, until OnNews removes it from loading_. One that has
  // gone unanswered for the whole expiry time no longer blocks the next.
  if (loading_.contains(kind) && !IsStale(kind)) return;
  loading_.insert(kind);
  requestedAt_[kind] = DateTime::UtcNow();
  AdNetwork::Get().Load(kind);
}

// Age counts from the request, not from the arrival of the ad. With 30 minutes configured, a
// request is stale from 1800 seconds on; a kind that was never requested isn't stale.
bool AdsManager::IsStale(AdKind kind) const {
  const auto requested = requestedAt_.find(kind);
  return requested != requestedAt_.end() &&
         (DateTime::UtcNow() - requested->second).InSeconds() >= GameConfig::ADNET_ADS_EXPIRED_MINUTES * 60;
}
bool AdsManager::IsReady(AdKind kind) const {
  return isInitAds && AdNetwork::Get().CanShow(kind) && !IsStale(kind);
}
bool AdsManager::IsInterstitialReady() const { return !adsRemoved && IsReady(InterstitialForScreen()); }
// Not a plain query: a miss also asks for the ad, so that a later call may find it.
bool AdsManager::IsRewardedInterstitialAdReady() {
  const bool isReady = IsReady(AdKind::RewardedInterstitial);
  if (!isReady && isInitAds) Request(AdKind::RewardedInterstitial);
  return isReady;
}

void AdsManager::Show(AdKind kind) {
  Analytics::Ad("show", IsInterstitial(kind) ? "interstitial" : "rewarded_video", "tunefray",
                AdsData::Get().IdOf(kind));
  AdNetwork::Get().Show(kind);
}

void AdsManager::OnNews(AdKind kind, AdNews news, const std::string& reason) {
  if (kind == AdKind::AppOpen) return AppOpenAdsManager::Instance()->OnNews(news, reason);
  // Either answer frees the kind for another Request. A failed load isn't repeated here; the next
  // attempt to show the ad asks again.
  if (news == AdNews::Loaded || news == AdNews::LoadFailed) loading_.erase(kind);
  const bool hasFailed = news == AdNews::LoadFailed || news == AdNews::FailedToShow;
  hasFailed ? Log::Info(LogText(kind, news) + reason) : DebugLog::Log(LogText(kind, news));
  const bool isMediated = !IsBanner(kind) && dynamic_cast<AdsSelfMediation*>(&AdNetwork::Get());
  if (news == AdNews::LoadFailed)
    Analytics::Design("Ads:OnAdFailedToLoad:" + StatisticsName(kind) + (isMediated ? "Mediation" : ""));
  if (news == AdNews::FailedToShow) Analytics::Design("Ads:OnAdFailedToShow:" + StatisticsName(kind));
  if (news == AdNews::Clicked) Analytics::Design("Ads:OnAdClicked:" + StatisticsName(kind));
  if (IsBanner(kind)) {
    // Only a banner that is still awaited appears by itself; ShowBanner clears the flag, so later
    // loads leave it alone.
    if (news == AdNews::Loaded && isBannerWanted_) showBannerView(true);
    if (news == AdNews::Clicked) onBannerClicked.Invoke();
    return;
  }
  if (!IsInterstitial(kind)) return OnRewardedNews(kind, news);
  if (news == AdNews::Closed || news == AdNews::FailedToShow) OnFullScreenOver(kind, news == AdNews::Closed);
}

// ---- Between two things ------------------------------------------------------------------------------

// The player is left alone for a while after each ad, and after those that they have asked for.
bool AdsManager::IsFullScreenAdDue(bool isMain) const {
  constexpr float kAfterReward = 5;
  // The main clock starts far in the past and so doesn't hold back the first main break, while the
  // other starts at 0 and makes the first ad elsewhere wait the full pause. With a pause of 60 and
  // a last ad at 100, the next is due from 160.
  const float last = isMain ? LastTimeShowAdsFullVideo : LastTimeShowAdsFullVideo2;
  const int pause =
      isMain ? GameConfig::TIME_BETWEEN_TWO_ADS_VIDEO : GameConfig::TIME_BETWEEN_TWO_ADS_VIDEO_2;
  return Now() - last >= float(pause) && Now() - lastTimeShowAdsReward >= kAfterReward &&
         SaveStore::GetPlaySongCount() >= GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_ADS;
}

void AdsManager::MarkFullScreenAd() { LastTimeShowAdsFullVideo = LastTimeShowAdsFullVideo2 = Now(); }

void AdsManager::ShowAdsAndLoading(bool isMain, std::function<void(bool)> onShown, Callback onClosed) {
  // These stand for an interstitial, a reward and the lead-in to an ad; a second ad during one of
  // them would overwrite the stored callbacks.
  const bool isFree = !onFullScreenClosed_ && !reward_ && !isBeforeAd_;
  if (adsRemoved || !isFree || !IsFullScreenAdDue(isMain)) return onShown(false);
  // The lead-in is played only when an ad is there to follow it. Without a ready ad,
  // ShowInterstitial goes straight to its failure path, which also requests the next one.
  if (!beforeAd || !IsInterstitialReady()) return ShowInterstitial(isMain, onShown, onClosed);
  // The first flag makes ShowAdsAndLoading and ShowRewardedAd refuse during the lead-in, the
  // second tells app-open ads to wait. Both stay set until beforeAd calls back.
  isBeforeAd_ = isShowingFullVideoAds = true;
  beforeAd(Bind([this, isMain, onShown, onClosed] {
    isBeforeAd_ = isShowingFullVideoAds = false;
    ShowInterstitial(isMain, onShown, onClosed);
  }));
}

void AdsManager::ShowInterstitial(bool isMain, std::function<void(bool)> onShown, Callback onClosed) {
  if (!IsInterstitialReady()) {
    DebugLog::Log("No full-screen ad is ready");
    HideOverlay();
    Analytics::Design("Ads:FailedShow:Interstitial");
    if (isInitAds) Request(InterstitialForScreen());
    return onShown(false);
  }
  isShowingFullVideoAds = true;
  // Stored before Show, because OnFullScreenOver takes it from here. It also runs when the ad
  // fails to show, so onClosed still follows after onShown(true).
  onFullScreenClosed_ = [this, onClosed] {
    showBannerView();
    isShowingFullVideoAds = false;
    if (onClosed) onClosed();
  };
  Show(InterstitialForScreen());
  AlphaLoading::Instance()->StartLoading(kFade);
  hideBannerView(true);
  MarkFullScreenAd();
  if (!isMain) Analytics::Design("Ads:ShowAds:NotMain", 1);
  onAdShown.Invoke();
  onShown(true);
}

void AdsManager::ShowBetween(bool isMain, Callback goOn) {
  if (!ins) return goOn();
  // goOn runs once: either here when there is no ad, or as onClosed when the ad is over.
  const auto onShown = [goOn](bool isShown) {
    if (!isShown) goOn();
  };
  ins->ShowAdsAndLoading(isMain, onShown, goOn);
}

void AdsManager::OnFullScreenOver(AdKind kind, bool wasShown) {
  DebugLog::Log("FullScreenClose");
  Request(kind);
  HideOverlay();
  MarkFullScreenAd();
  // An interstitial that stood in for a rewarded ad pays out on being closed, as OnNews passes on
  // no Earned for this kind; failing to show gives onFail.
  if (std::exchange(isInterstitialForReward_, false)) {
    lastTimeShowAdsReward = Now();
    return EndReward(wasShown ? &RewardRequest::onSuccess : &RewardRequest::onFail);
  }
  // Emptied before the call, so that onClosed may itself start the next ad.
  if (const Callback onClosed = std::exchange(onFullScreenClosed_, {})) onClosed();
}

// ---- For a reward ------------------------------------------------------------------------------------

void AdsManager::ShowRewardedAd(Callback onSuccess, Callback onFail, Callback onSkip, bool hideLoading) {
  if (reward_ || onFullScreenClosed_ || isBeforeAd_) {  // there is one on the screen, or nearly
    if (onFail) onFail();
    return;
  }
  // Wraps each outcome so that the flag is cleared and the banner returns whichever one comes,
  // even if the caller gave none. The caller's part runs after the flag is cleared and before the
  // banner comes back.
  const auto whenOver = [this, hideLoading](Callback outcome) {
    return [this, hideLoading, outcome] {
      isShowingRewardAds = false;
      if (outcome) outcome();
      showBannerView();
      if (hideLoading) HideOverlay();
    };
  };
  isShowingRewardAds = true;
  reward_ = {whenOver(onSuccess), whenOver(onFail), whenOver(onSkip)};
  if (IsReady(AdKind::Rewarded)) {
    Show(AdKind::Rewarded);
  } else {
    if (isInitAds) Request(AdKind::Rewarded);
    // Better another kind of ad than none.
    isInterstitialForReward_ = !IsRewardedInterstitialAdReady() && IsInterstitialReady();
    // Order of choice: rewarded video, rewarded interstitial, plain interstitial. The last is
    // taken only if the second isn't ready, and not for players who removed ads, for whom
    // IsInterstitialReady is false.
    if (isInterstitialForReward_) {
      Show(InterstitialForScreen());
    } else if (IsReady(AdKind::RewardedInterstitial)) {
      DebugLog::Log("show reward interstitial instead of rewardbase video");
      Show(AdKind::RewardedInterstitial);
    } else {
      Analytics::Design("Ads:FailedShow:RewardedVideo");
      DebugLog::Log("No RewardedVideo available");
      return EndReward(&RewardRequest::onFail);
    }
  }
  AlphaLoading::Instance()->StartLoading(kFade);
  hideBannerView(true);
  lastTimeShowAdsReward = Now();
}

void AdsManager::AskForReward(Callback onSuccess, Callback onFail, Callback onSkip) {
  // Serves every failure, be it a missing manager, another ad under way or one that didn't show,
  // so the player gets the same message for all.
  const auto noAd = [onFail] {
    DebugLog::Log("No ads avaiable now");
    ToastManager::Tell("No ads or network is not available, please try again later");
    if (onFail) onFail();
  };
  ins ? ins->ShowRewardedAd(std::move(onSuccess), noAd, std::move(onSkip)) : noAd();
}

void AdsManager::ShowRewardedInterstitialAd(Callback onSuccess, Callback onFail, Callback onSkip) {
  if (reward_ || onFullScreenClosed_ || !IsRewardedInterstitialAdReady()) {
    Analytics::Design("Ads:FailedShow:rewardedInterstitialAd");
    DebugLog::Log("No reward full video available");
    if (onFail) onFail();
    return;
  }
  reward_ = {std::move(onSuccess), std::move(onFail), std::move(onSkip)};
  AlphaLoading::Instance()->StartLoading(kFade);
  Show(AdKind::RewardedInterstitial);
}

void AdsManager::OnRewardedNews(AdKind kind, AdNews news) {
  switch (news) {
    // The reward is given as soon as it is earned, without waiting for the ad to close. EndReward
    // empties reward_, so the Closed that comes after only requests the next ad and restarts the
    // clock.
    case AdNews::Earned:
      MarkFullScreenAd();
      lastTimeShowAdsReward = Now();
      EndReward(&RewardRequest::onSuccess);
      break;
    case AdNews::Closed:
    case AdNews::FailedToShow:
      Request(kind);
      lastTimeShowAdsReward = Now();
      if (!reward_) break;  // it was earned before
      HideOverlay();
      EndReward(news == AdNews::Closed ? &RewardRequest::onSkip : &RewardRequest::onFail);
      break;
    default: break;
  }
}

void AdsManager::EndReward(Callback RewardRequest::*outcome) {
  // Taken out first: whatever news comes next finds nothing to end, and the callback may ask for
  // another ad. `outcome` is a pointer to member that picks one of the three callbacks.
  const auto request = std::exchange(reward_, {});
  if (request && (*request).*outcome) ((*request).*outcome)();
}
