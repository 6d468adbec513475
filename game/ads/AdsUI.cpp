/*
 * Turns the outcomes of AdsManager into events that a scene can listen to; without a manager,
 * onFailedAds is raised at once.
 */
#include "game/ads/AdsUI.h"

#include "game/basis/DebugLog.h"

REGISTER(AdsUI);

// The event is held by reference, so it has to outlive the callback.
AdsManager::Callback AdsUI::Tell(Event<>& event, const char* name) {
  return Bind([&event, name] {
    DebugLog::Log(std::string("AdsUI ") + name);
    event.Invoke();
  });
}

void AdsUI::ShowAds(bool isMain) {
  const auto failed = Tell(onFailedAds, "onFailedAds");
  if (!AdsManager::ins) return failed();
  const auto shown = Tell(onShowAds, "onShowAds");
  // onCloseAds can follow only the first of these.
  const auto onShown = [shown, failed](bool isShown) { isShown ? shown() : failed(); };
  AdsManager::ins->ShowAdsAndLoading(isMain, onShown, Tell(onCloseAds, "onCloseAds"));
}

void AdsUI::ShowRewardAds() {
  const auto failed = Tell(onFailedAds, "onFailedAds");
  if (!AdsManager::ins) return failed();
  AdsManager::ins->ShowRewardedAd(Tell(onRewardAds, "onRewardAds"), failed, Tell(onSkipAds, "onSkipAds"));
}
