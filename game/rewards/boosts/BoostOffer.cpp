/*
 * Offers one boost before another try, and reports through onDone however the player decides.
 * UseOwn takes it from the stock, WatchAd switches it on once the ad is rewarded, and Decline
 * leaves it off. All of them end in Close.
 */
#include "game/rewards/boosts/BoostOffer.h"

#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/rewards/boosts/BoostEffectState.h"
#include "game/save/SaveStore.h"

REGISTER(BoostOffer);

void BoostOffer::Enable() {
  const int count = SaveStore::GetBoostItemCount(boostType);
  gUseOwn->SetActive(count > 0);
  gWatchAd->SetActive(count <= 0);
  txtNum->text = "x" + std::to_string(count);
}

void BoostOffer::UseOwn() {
  if (isDone_) return;
  SaveStore::SetBoostItemCount(boostType, SaveStore::GetBoostItemCount(boostType) - 1);
  BoostEffectState::IsActive(boostType) = true;
  Close();
}

void BoostOffer::WatchAd() {
  if (isDone_) return;
  // The popup stays open until the reward comes, and the player's own stock isn't touched.
  AdsManager::AskForReward(Bind([this] {
    BoostEffectState::IsActive(boostType) = true;
    Close();
  }));
}

void BoostOffer::Decline() {
  if (!isDone_) Close();
}

void BoostOffer::Close() {
  // Set before onDone, so that further presses on the buttons do nothing.
  isDone_ = true;
  Object()->SetActive(false);
  onDone.Invoke();
}
