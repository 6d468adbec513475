#pragma once

#include "game/ads/AdsManager.h"

// Lets a scene ask for ads and go on by itself.
class AdsUI : public Component {
 public:
  Event<> onShowAds, onCloseAds;                // one between two things
  Event<> onRewardAds, onFailedAds, onSkipAds;  // one that earns something; both kinds may fail

  void ShowAds(bool isMain);
  void ShowRewardAds();

  FIELDS(onShowAds, onCloseAds, onRewardAds, onFailedAds, onSkipAds)
  ACTIONS(ShowAds, ShowRewardAds)

 private:
  AdsManager::Callback Tell(Event<>& event, const char* name);
};
