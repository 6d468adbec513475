#include "game/achievements/screens/AchievementNotification.h"

#include <algorithm>
#include <iterator>

#include "engine/core/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/foundation/widgets/NewsPlace.h"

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
  constexpr size_t kAtOnce = 2;
  constexpr float kAll = 8, kShortest = 2, kLongest = 4, kGoing = 0.3f;  // seconds
  const float each = std::clamp(kAll * kAtOnce / float(waiting_.size()), kShortest, kLongest);
  while (!waiting_.empty()) {
    std::vector<Ref<AchievementNotificationItemController>> cards;
    while (cards.size() < kAtOnce && !waiting_.empty()) cards.push_back(ShowNext());
    co_await Seconds(each);
    for (const auto& card : cards)
      if (card) Tweens::Scale(card->Object(), 0, kGoing);
    co_await Seconds(kGoing);
    for (const auto& card : cards)
      if (card) DestroyLater(card->Object());
  }
  Hide();
}

Ref<AchievementNotificationItemController> AchievementNotificationController::ShowNext() {
  SceneObject* place = NewsPlace::ins ? NewsPlace::ins->Object() : collectedAchievementContainer.Get();
  const Ref<AchievementNotificationItemController> card = Instantiate(collectedAchievementPrefab, place);
  card->Show(*waiting_.front());
  waiting_.pop_front();
  return card;
}

void AchievementNotificationController::Hide() { Object()->SetActive(false); }
