#pragma once

#include <functional>
#include <vector>

#include "engine/assets/Asset.h"
#include "game/basis/Singleton.h"
#include "game/catalogue/RewardData.h"

class AdAccumulateRewardPopup;

class ListRewardData : public Asset {
 public:
  std::vector<RewardData> listRewardData;

  FIELDS(listRewardData)
};

// Every few ads between two things earn a reward, up to so many a day.
class AdAccumulateRewardController : public SingletonBehaviour<AdAccumulateRewardController> {
 public:
  Ref<ListRewardData> listRewardData;
  Ref<AdAccumulateRewardPopup> popup, landscapePopup;
  bool isShowing = false;

  void Wake() override;

  // Before an ad: shows how far the player is, then goes on.
  void OnWatchAd(std::function<void()> then);
  void CountNumberTimeWatchAd();
  void Hide();

  static int AdsPerReward();

  FIELDS(listRewardData)

 private:
  static void StartNewDay();
  AdAccumulateRewardPopup* PopupForScreen();
};
