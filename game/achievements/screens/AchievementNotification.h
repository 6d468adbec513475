#pragma once

#include <deque>

#include "game/achievements/Achievement.h"

class Image;
class Text;

// An achievement that was just reached.
class AchievementNotificationItemController : public Component {
 public:
  Ref<Text> txtTitle, txtContent;
  Ref<Image> icon, secondaryIcon;

  void Show(const BaseAchievement& achievement);

  FIELDS(txtTitle, txtContent, icon, secondaryIcon)
};

// Shows them one after another, so that what lies behind stays in sight.
class AchievementNotificationController : public Component {
 public:
  Ref<SceneObject> collectedAchievementContainer;
  Ref<AchievementNotificationItemController> collectedAchievementPrefab;

  void Show(const std::vector<AchievementPtr>& achievements);
  void Hide();

  FIELDS(collectedAchievementContainer, collectedAchievementPrefab)
  ACTIONS(Hide)

 private:
  Routine<> ShowWaiting();

  std::deque<AchievementPtr> waiting_;
};
