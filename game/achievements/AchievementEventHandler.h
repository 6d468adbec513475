#pragma once

#include "game/achievements/AchievementCollection.h"
#include "game/foundation/activity/GameActivityCenter.h"
#include "game/rewards/GiveRewards.h"

class AchievementNotificationController;

// Looks at what the player does, shows the achievements that it reaches, and gives their rewards.
class AchievementEventHandler
    : public Component,
      public HandlesActivities<FinishedSongActivity, GameOverActivity, ActionEventActivity> {
 public:
  Ref<AchievementNotificationController> achievementNotificationController;
  Ref<AchievementCollection> achievementCollection;

  void Start() override;
  void Handle(const GameActivityPtr& activity) override;
  void Frame() override;

  FIELDS(achievementNotificationController, achievementCollection)

 private:
  void Judge(const std::vector<GameActivityPtr>& activities);
  void ShowReward();  // the next one, if this is the moment for it

  std::vector<GameActivityPtr> heard_;  // in this frame
};
