/*
 * Shows the once-given rewards of an event week and grants them. SetData draws the rewards and, if
 * they can be taken, adds a button that goes through EventController::ReceiveReward, which calls
 * ReceiveWeekRewards here. The first reward stands for its whole week: its received mark is the
 * one that is read and written.
 */
#include "game/rewards/events/WeekEventItem.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/catalogue/songs/LevelController.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/rewards/Grant.h"
#include "game/rewards/events/EventController.h"

REGISTER(WeekEventItem);

namespace {

struct RewardKind {
  const char* label;
  const char* prefix;  // of stored unlocks
};

RewardKind KindOf(EventRewardType type) {
  switch (type) {
    case EventRewardType::GirlFriend: return {"GIRLFRIEND", "GF-"};
    case EventRewardType::OpponentCharacter: return {"OPPONENT", "OP-"};
    case EventRewardType::ArrowTheme: return {"ARROW", "NOTE-"};
    default: return {"BOYFRIEND", ""};
  }
}

}  // namespace

bool ReceiveWeekRewards(const EventData& event, int week) {
  const std::vector<EventReward> rewards = event.GetRewards(week);
  if (rewards.empty() || rewards[0].IsReceived(event.eventId)) return false;
  Grant grant;
  // Everything is gathered first, so that a single Give covers the week.
  for (const EventReward& reward : rewards)
    grant.skins.push_back({KindOf(reward.rewardType).prefix, reward.rewardId});
  rewards[0].MarkReceived(event.eventId);
  grant.Give();
  return true;
}

void WeekEventItem::SetData(std::vector<EventReward> ofWeek) {
  rewards = std::move(ofWeek);
  // The lines below read the week and its mark from the first reward.
  if (rewards.empty()) return;
  const LevelController& level = *LevelController::ins;
  const int week = rewards[0].weekIndex;
  const bool isReceived = rewards[0].IsReceived(level.eventSongData->eventData.eventId);
  // Weeks count from 0, so with two cleared, weeks 0 and 1 can be taken.
  const bool isWaiting = week < level.currentWeek && !isReceived;
  if (isWaiting) {
    Object()->Add<Button>()->onClick.Add(
        [this, week] { Scenes::FindFirst<EventController>()->ReceiveReward(rewards, week); });
  }
  gGlow->SetActive(isWaiting);
  gFinished->SetActive(isReceived);
  gNext->SetActive(type == WeekEventItemType::week || week != level.GetMaxWeekLocal());
  for (const EventReward& reward : rewards) {
    SceneObject* item = Instantiate(gPrefabRewardItem, tRewardHolder);
    // The flag is passed for both picture and text.
    item->GetInChildren<Image>(true)->sprite = reward.rewardIcon;
    item->GetInChildren<Text>(true)->text = Translated(KindOf(reward.rewardType).label);
  }
}
