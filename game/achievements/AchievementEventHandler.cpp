/*
 * Gathers what happens during a song, judges it at the next Frame, shows the achievements reached
 * and queues their rewards. Start registers for activities and then judges what UnjudgedPlay has
 * from earlier. The rewards wait in RewardSystem, and ShowReward looks in every frame whether the
 * popup can open.
 */
#include "game/achievements/AchievementEventHandler.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/core/Time.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/UnjudgedPlay.h"
#include "game/foundation/widgets/NewsPlace.h"
#include "game/rewards/RewardSystem.h"

REGISTER(AchievementEventHandler);

void AchievementEventHandler::Start() {
  GameActivityCenter::Instance()->Register(this);
  Judge(UnjudgedPlay::TakeEarlier());
}

void AchievementEventHandler::Handle(const GameActivityPtr& activity) {
  if (LevelController::ins->IsPlayedForReal() && LevelController::ins->IsWholeSong())
    heard_.push_back(activity);
}

// What a stage had to tell comes with the end of its song, and is shown together with it.
void AchievementEventHandler::Frame() {
  if (!heard_.empty()) {
    // These are judged right here, so they must not be left for TakeEarlier at the next Start.
    UnjudgedPlay::Forget();
    // The list is emptied before judging, so an activity that arrives meanwhile waits for the next
    // frame.
    Judge(std::exchange(heard_, {}));
  }
  ShowReward();
}

void AchievementEventHandler::Judge(const std::vector<GameActivityPtr>& activities) {
  std::vector<AchievementPtr> reached;
  for (const GameActivityPtr& activity : activities)
    std::ranges::copy(achievementCollection->HandleActivity(*activity), std::back_inserter(reached));
  achievementNotificationController->Show(reached);
  // The achievements are stored as collected by now, so rewards left out here don't come later.
  if (GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED < 1) return;
  for (const AchievementPtr& achievement : reached) {
    for (RewardEntry& entry : GiveRewards(achievement->rewards)) {
      entry.feats = {achievement->Title()};
      RewardSystem::ins()->ShowLater(entry);
    }
  }
}

// After the feats. Where the player reads a result, not at once, and only while it has room.
void AchievementEventHandler::ShowReward() {
  RewardSystem& rewards = *RewardSystem::ins();
  if (rewards.pendingEntries.empty() || rewards.IsShowing()) return;
  NewsPlace* place = NewsPlace::ins.Get();
  const bool isQuiet = !achievementNotificationController->IsShowing() && (!place || place->IsActive());
  // With a place for news it waits for more than 4 seconds after the scene has loaded, without one
  // for more than half a second. At 3 seconds with a place, Expect is called instead, and again
  // each frame until the popup can open.
  if (isQuiet && Time::sinceSceneLoad > (place ? 4 : 0.5)) return rewards.ShowRewardReceivedPopup();
  if (place) place->Expect();
}
