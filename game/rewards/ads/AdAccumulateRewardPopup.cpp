/*
 * Shows the progress towards the next ad reward, and pays the reward when the count is full. Show
 * refreshes the display, and for a full count it also gives the reward, saves the new counts and
 * starts ShowReward, which only plays what is already settled. Hide is ignored during that time;
 * afterwards it runs the callbacks that Show has gathered.
 */
#include "game/rewards/ads/AdAccumulateRewardPopup.h"

#include <utility>

#include "engine/core/Tween.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/foundation/widgets/CheckBoxAnimation.h"
#include "game/rewards/RewardSystem.h"
#include "game/rewards/ads/AdAccumulateRewardController.h"
#include "game/save/SaveStore.h"

REGISTER(AdAccumulateRewardPopup);

namespace {

// They come in this order, and then from the start.
const RewardData& NextReward() {
  const auto& all = AdAccumulateRewardController::Instance()->listRewardData->listRewardData;
  // With 3 rewards in the list and 4 received, the index is 1, the second one. The received count
  // starts anew each day, and the order with it.
  return all[SaveStore::GetAdAccumulateRewardReceivedCount() % all.size()];
}

bool IsDayOver() {
  return SaveStore::GetAdAccumulateRewardReceivedCount() >= GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY;
}

}  // namespace

void AdAccumulateRewardPopup::Show(std::function<void()> onClose) {
  // Callbacks are gathered, so a second Show before closing doesn't drop the first one's.
  closeCallbacks.push_back(std::move(onClose));
  container->SetActive(true);
  const int count = SaveStore::GetAdAccumulateRewardCount();
  if (count < AdAccumulateRewardController::AdsPerReward()) return Refresh(count);

  canClose = false;
  // One tick short, so that ShowReward can add the last. It comes before the counts change, while
  // NextReward is still the reward about to be given.
  Refresh(count - 1);
  // It is theirs before they see it.
  auto entries = GiveRewards({NextReward()});
  // Only after GiveRewards, because NextReward depends on this count. Both counts are saved before
  // the animation, so quitting during it can't earn the reward twice.
  SaveStore::SetAdAccumulateRewardReceivedCount(SaveStore::GetAdAccumulateRewardReceivedCount() + 1);
  SaveStore::SetAdAccumulateRewardCount(0);
  StartRoutine(ShowReward(std::move(entries)));
}

void AdAccumulateRewardPopup::Refresh(int ticks) {
  const int size = AdAccumulateRewardController::AdsPerReward();
  // Taken from the saved count and not from `ticks`: at a full count the title says 0 more,
  // although the last tick is still to come.
  const int left = size - SaveStore::GetAdAccumulateRewardCount();
  titleTxt->text = TextUtil::Fill(Translated("Thank for watching ads\nReceive an reward after {0} more ads"),
                                  {std::to_string(left)});
  for (int i = 0; i < int(checkBoxAnimations.size()); ++i) {
    // Boxes beyond the number of ads needed are hidden.
    checkBoxAnimations[i]->Object()->SetActive(i < size);
    checkBoxAnimations[i]->Init(i < ticks);
  }
  progressImg->fillAmount = float(ticks) / float(size);
  const RewardData& reward = NextReward();
  rewardIconImg->sprite = reward.icon;
  rewardDescriptionTxt->text = reward.Description();
  numRewardRemainTxt->text =
      TextUtil::Fill(Translated("Daily limit reward\n{0}/{1}"),
                     {std::to_string(SaveStore::GetAdAccumulateRewardReceivedCount()),
                      std::to_string(GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY)});
}

Routine<> AdAccumulateRewardPopup::ShowReward(std::vector<RewardEntry> entries) {
  co_await RealSeconds(0.5f);
  const float from = progressImg->fillAmount;
  // Index of the last tick, checked below because there may be fewer boxes than ads needed.
  const size_t last = AdAccumulateRewardController::AdsPerReward() - 1;
  Tweens::Value(progressImg, from, 1, 0.5f, [this](float share) { progressImg->fillAmount = share; })
      .RealTime()
      .OnDone([this, last] {
        if (last < checkBoxAnimations.size()) checkBoxAnimations[last]->Toggle();
      });
  co_await RealSeconds(1);
  RewardSystem::ins()->Show(entries);
  // Waits at least one frame, then until no popup of RewardSystem is in front.
  do co_await NextFrame();
  while (RewardSystem::ins()->IsInFront());
  // Has to be set before Hide, which would return at once otherwise.
  canClose = true;
  IsDayOver() ? Hide() : Refresh(0);
}

void AdAccumulateRewardPopup::Hide() {
  if (!canClose) return;
  container->SetActive(false);
  // The list is emptied before the calls, so each callback runs once, and one that calls Show
  // again adds to a new list.
  for (const auto& call : std::exchange(closeCallbacks, {}))
    if (call) call();
}
