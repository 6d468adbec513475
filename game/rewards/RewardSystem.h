#pragma once

#include <deque>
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
  void Frame() override;
  void Disable() override;

  FIELDS(rewardIcon, rewardText, numText, guideText, container)
  ACTIONS(Hide)

 private:
  RewardEntry entry_;
  float toRead_ = 0;  // seconds in sight, until it counts as told
};

// Gives rewards, and tells of each of them once, however the player goes on.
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
  std::deque<RewardEntry> pendingEntries;     // given, but not told yet

  void Wake() override;
  void HandleReceivedReward(const RewardData& reward) { HandleReceivedRewards({reward}); }
  void HandleReceivedRewards(const std::vector<RewardData>& rewards) { Show(GiveRewards(rewards)); }
  void Show(const std::vector<RewardEntry>& entries);  // at once
  void ShowLater(const RewardEntry& news);             // when a scene has a quiet moment
  void ShowRewardReceivedPopup();                      // the next one
  void Forget();                                       // all that nobody was told yet
  bool IsShowing() const;
  bool IsInFront() const;  // of all else; a card aside isn't, and may lie behind something itself

 private:
  RewardReceivedPopup* GetRewardReceivedPopup(bool isNews);
};
