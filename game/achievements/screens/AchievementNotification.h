#pragma once

#include "game/achievements/Achievement.h"

class Image;
class Text;

// An achievement that was just reached. It goes by itself.
class AchievementNotificationItemController : public Component {
 public:
  Ref<Text> txtTitle, txtContent;
  Ref<Image> icon, secondaryIcon;

  void Show(const BaseAchievement& achievement);

  FIELDS(txtTitle, txtContent, icon, secondaryIcon)
};

class AchievementNotificationController : public Component {
 public:
  Ref<SceneObject> collectedAchievementContainer;
  Ref<AchievementNotificationItemController> collectedAchievementPrefab;

  void Show(const std::vector<AchievementPtr>& achievements);
  void Hide();

  FIELDS(collectedAchievementContainer, collectedAchievementPrefab)
  ACTIONS(Hide)
};
