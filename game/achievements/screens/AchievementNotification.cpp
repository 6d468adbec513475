#include "game/achievements/screens/AchievementNotification.h"

#include <algorithm>
#include <iterator>

#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

REGISTER(AchievementNotificationItemController);
REGISTER(AchievementNotificationController);

void AchievementNotificationItemController::Show(const BaseAchievement& achievement) {
  txtTitle->text = achievement.Title();
  txtContent->text = achievement.Content();
  icon->sprite = achievement.icon;
  secondaryIcon->Object()->SetActive(achievement.UseAvatarAchievementFilter());
  secondaryIcon->sprite = achievement.SecondaryIcon();
}

void AchievementNotificationController::Show(const std::vector<AchievementPtr>& achievements) {
  if (achievements.empty()) return;
  std::ranges::copy(achievements, std::back_inserter(waiting_));
  if (Object()->IsActiveSelf()) return;
  Object()->SetActive(true);
  StartRoutine(ShowWaiting());
}

Routine<> AchievementNotificationController::ShowWaiting() {
  constexpr float kAll = 8, kShortest = 1.6f, kLongest = 5, kGoing = 0.3f;  // seconds
  const float each = std::clamp(kAll / float(waiting_.size()), kShortest, kLongest);
  while (!waiting_.empty()) {
    const Ref<AchievementNotificationItemController> card =
        Instantiate(collectedAchievementPrefab, collectedAchievementContainer);
    card->Show(*waiting_.front());
    waiting_.pop_front();
    co_await Seconds(each);
    Tweens::Scale(card->Object(), 0, kGoing);
    co_await Seconds(kGoing);
    DestroyLater(card->Object());
  }
  Hide();
}

void AchievementNotificationController::Hide() { Object()->SetActive(false); }
