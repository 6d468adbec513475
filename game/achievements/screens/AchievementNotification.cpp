#include "game/achievements/screens/AchievementNotification.h"

#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/CommonUtil.h"

REGISTER(AchievementNotificationItemController);
REGISTER(AchievementNotificationController);

void AchievementNotificationItemController::Show(const BaseAchievement& achievement) {
  txtTitle->text = achievement.Title();
  txtContent->text = achievement.Content();
  icon->sprite = achievement.icon;
  secondaryIcon->Object()->SetActive(achievement.UseAvatarAchievementFilter());
  secondaryIcon->sprite = achievement.SecondaryIcon();
  Tweens::Scale(Object(), 0, 0.5f).Delay(6);
}

void AchievementNotificationController::Show(const std::vector<AchievementPtr>& achievements) {
  if (achievements.empty()) return;
  CommonUtil::DestroyChildrenWithComponent<AchievementNotificationItemController>(
      collectedAchievementContainer.Get());
  for (const AchievementPtr& achievement : achievements)
    Instantiate(collectedAchievementPrefab, collectedAchievementContainer)->Show(*achievement);
  Object()->SetActive(true);
}

void AchievementNotificationController::Hide() { Object()->SetActive(false); }
