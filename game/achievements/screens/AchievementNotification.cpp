/*
 * Shows reached achievements as cards, two at a time, from a queue that outlives the single
 * controller. Show adds to the queue and starts a routine unless one is running. The routine waits
 * for room, makes the cards, takes those that could be read off the queue, and hides the
 * controller when nothing is left.
 */
#include "game/achievements/screens/AchievementNotification.h"

#include <algorithm>
#include <deque>
#include <iterator>

#include "engine/core/Stage.h"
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

// Whoever leaves a scene before they can be read is told in the next one.
static std::deque<AchievementPtr> untold;
static OnReset reset([] { untold.clear(); });

// A result makes room, but not on each of its pages.
static bool IsRoom() { return !NewsPlace::ins || NewsPlace::ins->IsActive(); }

void AchievementNotificationController::Show(const std::vector<AchievementPtr>& achievements) {
  // Added before the check, because a routine that is already running looks at the queue again on
  // each round and picks them up.
  std::ranges::copy(achievements, std::back_inserter(untold));
  if (untold.empty() || IsShowing()) return;
  // IsShowing reads this flag, so until Hide clears it further calls only add to the queue.
  Object()->SetActive(true);
  StartRoutine(ShowUntold());
}

Routine<> AchievementNotificationController::ShowUntold() {
  constexpr size_t kAtOnce = 2;
  constexpr float kAll = 8, kShortest = 2, kLongest = 4, kToRead = 1, kGoing = 0.3f;  // seconds
  size_t told = 0;
  while (!untold.empty()) {
    while (!IsRoom()) co_await NextFrame();
    // Used up before the next co_await. While the routine waits, Show may append and Forget may
    // clear, and either would invalidate it.
    const auto end = untold.begin() + std::min(kAtOnce, untold.size());
    std::vector<Ref<AchievementNotificationItemController>> cards;
    std::transform(untold.begin(), end, std::back_inserter(cards),
                   [this](const AchievementPtr& achievement) { return MakeCard(*achievement); });
    co_await Seconds(kToRead);
    // Those of the song that has just ended have joined those of the one before.
    const float each = std::clamp(kAll * kAtOnce / float(told + untold.size()), kShortest, kLongest);
    // If the room went away within the first second, the cards count as unread and stay queued.
    // The smaller size matters when Forget has emptied the queue meanwhile.
    const size_t read = IsRoom() ? std::min(cards.size(), untold.size()) : 0;
    untold.erase(untold.begin(), untold.begin() + read);
    told += read;
    // The first second has already passed. kShortest must not be less than kToRead, or this would
    // turn negative.
    co_await Seconds(each - kToRead);
    for (const auto& card : cards)
      if (card) Tweens::Scale(card->Object(), 0, kGoing);
    co_await Seconds(kGoing);
    for (const auto& card : cards)
      if (card) DestroyLater(card->Object());
  }
  Hide();
}

Ref<AchievementNotificationItemController> AchievementNotificationController::MakeCard(
    const BaseAchievement& achievement) {
  // A place for news takes the cards if there is one, otherwise the controller's own container.
  SceneObject* place = NewsPlace::ins ? NewsPlace::ins->Object() : collectedAchievementContainer.Get();
  const Ref<AchievementNotificationItemController> card = Instantiate(collectedAchievementPrefab, place);
  card->Show(achievement);
  return card;
}

void AchievementNotificationController::Hide() { Object()->SetActive(false); }
void AchievementNotificationController::Forget() { untold.clear(); }
