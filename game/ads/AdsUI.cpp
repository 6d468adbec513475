#include "game/ads/AdsManager.h"
#include "game/basis/DebugLog.h"

// Lets a scene ask for ads and go on by itself.
class AdsUI : public Component {
 public:
  Event<> onShowAds, onCloseAds;                // one between two things
  Event<> onRewardAds, onFailedAds, onSkipAds;  // one that earns something; both fail when there is none

  void ShowAds(bool isMain) {
    if (!AdsManager::ins) return Tell(onFailedAds, "onFailedAds");
    const auto onShown = [this](bool isShown) {
      DebugLog::Log(std::string("AdsUI onShowAds: ") + (isShown ? "True" : "False"));
      (isShown ? onShowAds : onFailedAds).Invoke();
    };
    AdsManager::ins->ShowAdsAndLoading(isMain, Bind(onShown), Outcome(onCloseAds, "onCloseAds"));
  }
  void ShowRewardAds() {
    if (!AdsManager::ins) return Tell(onFailedAds, "onFailedAds");
    AdsManager::ins->ShowRewardedAd(Outcome(onRewardAds, "onRewardAds"), Outcome(onFailedAds, "onFailedAds"),
                                    Outcome(onSkipAds, "onSkipAds"));
  }

  FIELDS(onShowAds, onCloseAds, onRewardAds, onFailedAds, onSkipAds)
  ACTIONS(ShowAds, ShowRewardAds)

 private:
  static void Tell(Event<>& event, const char* name) {
    DebugLog::Log(std::string("AdsUI ") + name);
    event.Invoke();
  }
  AdsManager::Callback Outcome(Event<>& event, const char* name) {
    return Bind([&event, name] { Tell(event, name); });
  }
};

REGISTER(AdsUI);
