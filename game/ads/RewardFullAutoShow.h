#pragma once

#include "engine/scene/Component.h"

class TimeCountDown;

// After a defeat: an ad that is ready comes by itself, unless the player declines.
class RewardFullAutoShow : public Component {
 public:
  Event<> onAutoRun;  // the ad was seen
  Event<> onSkip;
  Ref<TimeCountDown> txtCountDown;

  void Enable() override;
  void ShowAdsReward();
  void Skip();

  FIELDS(onAutoRun, onSkip, txtCountDown)
  ACTIONS(ShowAdsReward, Skip)

 private:
  void Close();
};
