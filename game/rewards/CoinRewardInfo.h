#pragma once

#include <vector>

#include "engine/core/Tween.h"
#include "engine/scene/Component.h"

class Image;
class Slider;
class Text;
struct GachaItemData;

// The coins that a song or a week earned, and an offer to multiply them for an ad: by how much depends on
// where a pointer stands when the player presses the button.
class CoinRewardInfo : public Component {
 public:
  Ref<Text> coinText;
  Ref<Text> boostCoinText, boostCoinText2;  // "x3"
  Ref<SceneObject> boostCoinButton;
  Event<> OnBoostCoinCallback;
  int numCoinBoosted = 0;  // what the ad added
  bool isBoosted = false;
  int coinAmount = 0;  // without that
  // Slots for the tickets that came with the coins.
  std::vector<Ref<SceneObject>> listItemReward;
  std::vector<Ref<Image>> listItemRewardIcon;
  std::vector<Ref<Text>> listItemRewardNum;
  Ref<SceneObject> buttonGacha;  // to the wheel that takes them; may be missing
  Ref<Slider> boostCoinSlider;
  int coinTimes = 1;

  void SetInfo(int coins, int multiplier);
  void SetItemRewardInfo(const std::vector<GachaItemData>& items);
  void OnBoostCoin();

  FIELDS(coinText, boostCoinText, boostCoinText2, boostCoinButton, OnBoostCoinCallback, listItemReward,
         listItemRewardIcon, listItemRewardNum, buttonGacha, boostCoinSlider)
  ACTIONS(OnBoostCoin)

 private:
  void StartSweep();
  float Rate() const;

  TweenHandle sweep_;
};
