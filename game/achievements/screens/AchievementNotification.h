#pragma once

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

// Shows them by twos, so that what lies around them stays in sight.
class AchievementNotificationController : public Component {
 public:
  Ref<SceneObject> collectedAchievementContainer;
  Ref<AchievementNotificationItemController> collectedAchievementPrefab;

  void Show(const std::vector<AchievementPtr>& achievements);
  void Hide();
  static void Forget();  // all that nobody was told yet
  bool IsShowing() const { return Object()->IsActiveSelf(); }

  FIELDS(collectedAchievementContainer, collectedAchievementPrefab)
  ACTIONS(Hide)

 private:
  Routine<> ShowUntold();
  Ref<AchievementNotificationItemController> MakeCard(const BaseAchievement& achievement);
};
