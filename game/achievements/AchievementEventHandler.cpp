#include "game/achievements/AchievementEventHandler.h"

#include <algorithm>

#include "game/achievements/screens/AchievementNotification.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/UnjudgedPlay.h"
#include "game/rewards/RewardSystem.h"

REGISTER(AchievementEventHandler);

void AchievementEventHandler::Start() {
  GameActivityCenter::Instance()->Register(this);
  for (const GameActivityPtr& play : UnjudgedPlay::TakeEarlier()) Judge(*play);
}

static bool IsPlayedForReal(const LevelController& level) {
  return !level.isBotPlay && !level.IsPracticeMode() && level.startTimeCustom <= 0 &&
         level.endTimeCustom <= 0;
}

// All coins together, so that nobody has to thank for each.
static std::vector<RewardData> RewardsOf(const std::vector<AchievementPtr>& achievements) {
  std::vector<RewardData> rewards;
  for (const AchievementPtr& achievement : achievements) {
    for (const RewardData& reward : achievement->rewards) {
      const auto coins = std::ranges::find(rewards, RewardType::GET_COIN, &RewardData::rewardType);
      if (reward.rewardType == RewardType::GET_COIN && coins != rewards.end()) {
        coins->num += reward.num;
      } else {
        rewards.push_back(reward);
      }
    }
  }
  return rewards;
}

void AchievementEventHandler::Handle(const GameActivityPtr& activity) {
  if (activity->As<GameContextPayload>()) UnjudgedPlay::Forget();
  if (IsPlayedForReal(*LevelController::ins)) Judge(*activity);
}

void AchievementEventHandler::Judge(const GameActivity& activity) {
  const std::vector<AchievementPtr> reached = achievementCollection->HandleActivity(activity);
  achievementNotificationController->Show(reached);
  if (GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED < 1) return;
  const std::vector<RewardData> rewards = RewardsOf(reached);
  if (!rewards.empty()) StartRoutine(ShowRewards(GiveRewards(rewards)));
}

Routine<> AchievementEventHandler::ShowRewards(std::vector<RewardEntry> entries) {
  co_await Seconds(4);
  RewardSystem::ins()->Show(entries);
}
