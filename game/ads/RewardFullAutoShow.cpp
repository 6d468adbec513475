/*
 * Offers a rewarded ad that starts by itself after three seconds. Enable starts the countdown,
 * whose end calls ShowAdsReward; Skip ends the offer early. Both paths go through Close, which
 * stops the countdown and switches the object off before anything is reported.
 */
#include "game/ads/RewardFullAutoShow.h"

#include "engine/scene/SceneObject.h"
#include "game/ads/AdsManager.h"
#include "game/foundation/overlay/AlphaLoading.h"
#include "game/foundation/widgets/TimeCountDown.h"

REGISTER(RewardFullAutoShow);

void RewardFullAutoShow::Enable() {
  constexpr int kSeconds = 3;
  txtCountDown->StartRun(kSeconds, Bind([this] { ShowAdsReward(); }));
  // Comes after StartRun, so that the Stop within Close also ends the countdown just begun.
  if (!AdsManager::ins || !AdsManager::ins->IsRewardedInterstitialAdReady()) Skip();
}

void RewardFullAutoShow::ShowAdsReward() {
  Close();
  const auto endLoading = [] { AlphaLoading::Instance()->EndLoading(0.5f); };
  const std::function<void()> skip = Bind([this, endLoading] {
    onSkip.Invoke();
    endLoading();
  });
  if (!AdsManager::ins) return skip();
  AdsManager::ins->ShowRewardedInterstitialAd(Bind([this, endLoading] {
                                                onAutoRun.Invoke();
                                                endLoading();
                                              }),
                                              skip, skip);
}

void RewardFullAutoShow::Skip() {
  Close();
  onSkip.Invoke();
}

void RewardFullAutoShow::Close() {
  txtCountDown->Stop();
  Object()->SetActive(false);
}
