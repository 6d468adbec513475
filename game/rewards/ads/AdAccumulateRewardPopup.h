/*
 * Declares the popup that stands between the player and an ad: Show takes what is to happen next,
 * and Hide runs it once closing is allowed.
 */
#pragma once

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/rewards/GiveRewards.h"

class CheckBoxAnimation;
class Image;
class Text;

// A tick for each ad on the way to the next reward.
class AdAccumulateRewardPopup : public Component {
 public:
  Ref<SceneObject> container;
  Ref<Text> titleTxt;
  Ref<Image> progressImg;
  // May differ in number from the ads needed; spare ones are hidden.
  std::vector<Ref<CheckBoxAnimation>> checkBoxAnimations;
  Ref<Image> rewardIconImg;
  Ref<Text> rewardDescriptionTxt;
  Ref<Text> numRewardRemainTxt;
  std::vector<std::function<void()>> closeCallbacks;
  // False while a reward is being shown, and Hide does nothing then.
  bool canClose = true;

  void Show(std::function<void()> onClose);
  void Hide();

  FIELDS(container, titleTxt, progressImg, checkBoxAnimations, rewardIconImg, rewardDescriptionTxt,
         numRewardRemainTxt)
  ACTIONS(Hide)

 private:
  // `ticks` may be one less than the saved count, to leave the last for the animation.
  void Refresh(int ticks);
  Routine<> ShowReward(std::vector<RewardEntry> entries);
};
