#pragma once

#include <vector>

#include "game/foundation/overlay/Overlay.h"
#include "game/rewards/GiveRewards.h"

class Image;
class Text;

// Shows one thing that the player has received. Closing it shows the next one.
class RewardReceivedPopup : public Component {
 public:
  Ref<Image> rewardIcon;
  Ref<Text> rewardText;          // in place of a picture
  Ref<Text> numText, guideText;  // how many, and what they are for
  Ref<SceneObject> container;    // of the picture and its texts

  void ShowRewardPopup(const RewardEntry& entry);
  void Hide();

  FIELDS(rewardIcon, rewardText, numText, guideText, container)
  ACTIONS(Hide)
};

// Gives rewards, and shows them one after the other.
//
//   RewardSystem::ins()->HandleReceivedRewards(day.rewards);
//
// Where something else is to be seen first, such as a turning wheel: GiveRewards now, and Show later.
class RewardSystem : public Overlay<RewardSystem> {
 public:
  static constexpr char kTemplate[] = "Prefabs/RewardSystem";
  static RewardSystem* ins() { return Instance(); }

  Ref<RewardReceivedPopup> rewardReceivedPopup, rewardReceivedLandscapePopup;
  Ref<RewardReceivedPopup> rewardAsidePopup;  // a card where the scene has a place for news
  std::vector<RewardEntry> pendingEntries;

  void Wake() override;
  void HandleReceivedReward(const RewardData& reward) { HandleReceivedRewards({reward}); }
  void HandleReceivedRewards(const std::vector<RewardData>& rewards) { Show(GiveRewards(rewards)); }
  void Show(std::vector<RewardEntry> entries, bool isAside = false);  // in place of those that still wait
  void ShowRewardReceivedPopup();                                     // the next one
  bool IsShowing() const;
  bool IsInFront() const;  // of all else; a card aside isn't, and may lie behind something itself

 private:
  RewardReceivedPopup* GetRewardReceivedPopup();
  void HideAll();

  bool isAside_ = false;
};
