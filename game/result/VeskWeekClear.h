#pragma once

#include "engine/scene/Component.h"

class CoinAnimationController;
class CoinRewardInfo;
class Text;

// The panel after the last song of a story week: its score, its coins, and the week that it opens.
class VeskWeekClear : public Component {
 public:
  Ref<Text> txtResult;
  Ref<SceneObject> gUnlockWeek;        // only when a new week opens …
  Ref<Text> txtResult2;                // … and what is in it
  bool isShown = false;                // all of it was told
  Ref<CoinRewardInfo> coinRewardInfo;  // both may be missing
  Ref<CoinAnimationController> coinAnimationController;

  void Enable() override;
  void OnBtnHomeClick();
  void OnBtnClearWeekClick();

  FIELDS(txtResult, gUnlockWeek, txtResult2, coinRewardInfo, coinAnimationController)
  ACTIONS(OnBtnHomeClick, OnBtnClearWeekClick)

 private:
  Routine<> ShowWeek();
  void ShowCoins();
};
