/*
 * Answers for the ad layer without presenting an ad: readiness and banner display are false, and
 * the banner size is zero.
 */
#include "game/ads/AdsManager.h"

// Runs onShown with false before returning, so the caller's continuation has finished when control
// comes back. An empty std::function here throws std::bad_function_call. The last Callback is not
// run.
void AdsManager::ShowAdsAndLoading(bool, std::function<void(bool)> onShown, Callback) { onShown(false); }
// None of the three callbacks is run, so the caller gets no outcome through them.
void AdsManager::ShowRewardedAd(Callback, Callback, Callback, bool) {}
void AdsManager::ShowRewardedInterstitialAd(Callback, Callback, Callback) {}
bool AdsManager::IsRewardedInterstitialAdReady() { return false; }
void AdsManager::showBannerView(bool) {}
void AdsManager::hideBannerView(bool) {}
bool AdsManager::IsBannerDisplayed() const { return false; }
float AdsManager::GetBannerWidth() const { return 0; }
float AdsManager::GetBannerHeight() const { return 0; }
bool AdsManager::IsBannerNoRefreshInGameEnable() const { return false; }
void AdsManager::Init(bool) {}
void AdsManager::UpdateVolume() {}
void AdsManager::RemoveAdsSuccess() {}
