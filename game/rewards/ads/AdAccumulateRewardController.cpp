/*
 * Counts watched ads towards a daily limited number of rewards, and puts a progress popup in front
 * of an ad. Wake hooks into AdsManager: beforeAd leads to OnWatchAd, which shows the popup and
 * lets the ad go on once it closes, and onAdShown adds to the saved count. The popup reads that
 * count and gives the reward itself, so a reward earned by one ad is handed out before the next.
 */
#include "game/rewards/ads/AdAccumulateRewardController.h"

#include <algorithm>

#include "engine/assets/Resources.h"
#include "engine/platform/Window.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/rewards/ads/AdAccumulateRewardPopup.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"

REGISTER(ListRewardData);
REGISTER(AdAccumulateRewardController);

void AdAccumulateRewardController::Wake() {
  if (!EnsureSingleInstance() || !AdsManager::ins) return;
  if (!listRewardData)
    listRewardData = Resources::Load<ListRewardData>("rewards/collections/ad_accumulate_reward");
  AdsManager::ins->beforeAd = [this](std::function<void()> then) { OnWatchAd(then); };
  AdsManager::ins->onAdShown.Add([this] { CountNumberTimeWatchAd(); });
}

int AdAccumulateRewardController::AdsPerReward() {
  // At least 1, because the popup divides by this number.
  return std::max(1, GameConfig::NUM_AD_ACCUMULATE_PER_REWARD);
}

static bool IsMoreToEarn() {  // on this day
  return SaveStore::GetAdAccumulateRewardReceivedCount() < GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY;
}

void AdAccumulateRewardController::StartNewDay() {
  const DateTime today = GameClock::GetNow().Date();
  if (today - SaveStore::GetLastAdAccumulateLoginTime() < Duration::Days(1)) return;
  // Must be worked out before the received count is reset, since IsMoreToEarn reads it. With 5 ads
  // per reward, a full 5 that was not paid yet is kept for the new day, while 3 of 5 starts again
  // from 0.
  const bool isEarned = IsMoreToEarn() && SaveStore::GetAdAccumulateRewardCount() >= AdsPerReward();
  if (!isEarned) SaveStore::SetAdAccumulateRewardCount(0);
  SaveStore::SetAdAccumulateRewardReceivedCount(0);
  SaveStore::SetLastAdAccumulateLoginTime(today);
}

void AdAccumulateRewardController::CountNumberTimeWatchAd() {
  // Stops at a full count, so ads beyond it don't carry over to the reward after.
  SaveStore::SetAdAccumulateRewardCount(
      std::clamp(SaveStore::GetAdAccumulateRewardCount() + 1, 0, AdsPerReward()));
}

void AdAccumulateRewardController::OnWatchAd(std::function<void()> then) {
  StartNewDay();
  // An empty list counts as no popup, because the popup picks its reward by a remainder of the
  // list's size.
  AdAccumulateRewardPopup* shown = IsMoreToEarn() && listRewardData && !listRewardData->listRewardData.empty()
                                       ? PopupForScreen()
                                       : nullptr;
  // Whatever happens, `then` has to be called in the end, or the ad that waits for it would not go
  // on.
  if (!shown) return then();
  isShowing = true;
  shown->Show([this, then] {
    isShowing = false;
    then();
  });
}

AdAccumulateRewardPopup* AdAccumulateRewardController::PopupForScreen() {
  const bool isWide = Screen::IsLandscape(Screen::Orientation());
  Ref<AdAccumulateRewardPopup>& own = isWide ? landscapePopup : popup;
  if (own) return own.Get();
  own = Instantiate(Resources::Load<AdAccumulateRewardPopup>(
      isWide ? "Prefabs/AdAccumulateRewardScreenLandscape" : "Prefabs/AdAccumulateRewardScreen"));
  // Kept across scenes, so that the same popup serves the next ad as well.
  if (own) Scenes::KeepForever(own->Object());
  return own.Get();
}

void AdAccumulateRewardController::Hide() {
  for (const auto& own : {popup, landscapePopup})
    if (own) own->Hide();
}
