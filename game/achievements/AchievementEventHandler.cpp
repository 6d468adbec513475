#include "game/achievements/AchievementEventHandler.h"

#include <algorithm>
#include <iterator>
#include <ranges>
#include <utility>

#include "engine/app/Engine.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "game/achievements/screens/AchievementNotification.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/activity/UnjudgedPlay.h"
#include "game/foundation/widgets/NewsPlace.h"
#include "game/rewards/RewardSystem.h"

REGISTER(AchievementEventHandler);

// Whoever leaves a result at once is told of them in the next scene that looks.
static std::vector<RewardEntry> untold;
static OnReset reset([] { untold.clear(); });

void AchievementEventHandler::Start() {
  GameActivityCenter::Instance()->Register(this);
  if (!untold.empty()) StartRoutine(ShowRewards());
  Judge(UnjudgedPlay::TakeEarlier());
}

// What still waits behind a card is told later, too: a song would forget it.
void AchievementEventHandler::Destroy() {
  if (!Engine::IsRunning()) return;
  std::ranges::move(std::exchange(RewardSystem::ins()->pendingEntries, {}), std::back_inserter(untold));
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

// "First Catch, Clean Shirt, Sharp Ears +5"
static std::string TitlesOf(const std::vector<AchievementPtr>& achievements) {
  constexpr size_t kMost = 3;
  std::string titles;
  for (const AchievementPtr& achievement : achievements | std::views::take(kMost))
    titles += (titles.empty() ? "" : ", ") + achievement->Title();
  return achievements.size() > kMost ? titles + " +" + std::to_string(achievements.size() - kMost) : titles;
}

void AchievementEventHandler::Handle(const GameActivityPtr& activity) {
  if (LevelController::ins->IsPlayedForReal()) heard_.push_back(activity);
}

// What a stage had to tell comes with the end of its song, and is shown together with it.
void AchievementEventHandler::Frame() {
  if (heard_.empty()) return;
  UnjudgedPlay::Forget();
  Judge(std::exchange(heard_, {}));
}

void AchievementEventHandler::Judge(const std::vector<GameActivityPtr>& activities) {
  std::vector<AchievementPtr> reached;
  for (const GameActivityPtr& activity : activities)
    std::ranges::copy(achievementCollection->HandleActivity(*activity), std::back_inserter(reached));
  achievementNotificationController->Show(reached);
  if (GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED < 1) return;
  const std::vector<RewardData> rewards = RewardsOf(reached);
  if (rewards.empty()) return;
  std::vector<RewardEntry> entries = GiveRewards(rewards);
  for (RewardEntry& entry : entries)
    if (entry.detailText.empty()) entry.detailText = TitlesOf(reached);  // what they are for
  std::ranges::move(entries, std::back_inserter(untold));
  StartRoutine(ShowRewards());
}

// After the feats and other gifts. Where the player reads a result, not at once, and only while it has room for
// them.
Routine<> AchievementEventHandler::ShowRewards() {
  const double due = Time::now + (NewsPlace::ins ? 4 : 0.5);
  const auto isRoom = [] { return !NewsPlace::ins || NewsPlace::ins->IsActive(); };
  const auto isShowing = [this] {
    return achievementNotificationController->IsShowing() || RewardSystem::ins()->IsShowing();
  };
  while (Time::now < due || isShowing() || !isRoom()) {
    if (NewsPlace::ins) NewsPlace::ins->Expect();
    co_await NextFrame();
  }
  if (!untold.empty()) RewardSystem::ins()->Show(std::exchange(untold, {}), true);
}
