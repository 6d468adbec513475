/*
 * Shows earned coins and runs the offer to multiply them for an ad. SetInfo fills in the amount
 * and starts a pointer that sweeps the slider. Pressing the button stops the pointer, and the rate
 * where it stands decides the extra coins. These are given when the ad succeeds; otherwise the
 * sweep starts again.
 */
#include "game/rewards/CoinRewardInfo.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Numbers.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/catalogue/songs/DataTransaction.h"
#include "game/rewards/Grant.h"
#include "game/rewards/ResultRules.h"
#include "game/rewards/gacha/GachaMaster.h"

REGISTER(CoinRewardInfo);

void CoinRewardInfo::SetInfo(int coins, int multiplier) {
  coinTimes = multiplier;
  // Once boosted, the amount is multiplied by a fixed rate here, and no second offer follows.
  coinAmount = isBoosted ? TruncToInt(std::floor(GameConfig::COIN_BOOST_RATE_BY_ADS * float(coins))) : coins;
  coinText->text = std::to_string(coinAmount);
  const bool isOffered = !isBoosted && GameConfig::GET_MORE_COIN_BY_ADS_ENABLE >= 1 &&
                         !GameConfig::LIST_COIN_BOOST_RATE_BY_ADS.empty();
  boostCoinButton->SetActive(isOffered);
  if (isOffered) StartSweep();
}

float CoinRewardInfo::Rate() const {
  return ResultRules::BoostRate(GameConfig::LIST_COIN_BOOST_RATE_BY_ADS, boostCoinSlider->Value());
}

void CoinRewardInfo::StartSweep() {
  // Ends the earlier sweep first, so that two of them never move the slider at once.
  sweep_.Kill();
  sweep_ = Tweens::Value(Self(), 0, 1, 1.5f,
                         [this](float value) {
                           // The slider must move before Rate() reads it, or the text would lag
                           // behind the pointer.
                           boostCoinSlider->SetValue(value);
                           const std::string rate = "x" + ToText(Rate());
                           for (const Ref<Text>& text : {boostCoinText, boostCoinText2})
                             if (text) text->text = rate;
                         })
               .Ease(Ease::InOutSine)
               .Repeat(-1)
               .ThereAndBack();
}

void CoinRewardInfo::OnBoostCoin() {
  // The sweep stands still while an ad is pending, so a second press does nothing.
  if (isBoosted || !sweep_.IsRunning()) return;
  sweep_.Kill();
  // Counts only what comes on top: 50 coins at rate 3 add 100, and the text then shows 150. A rate
  // below 1 adds nothing.
  numCoinBoosted = std::max(0, TruncToInt((Rate() - 1) * float(coinAmount)));
  const auto onSuccess = [this] {
    isBoosted = true;
    Grant{.coins = numCoinBoosted}.Give();
    boostCoinButton->SetActive(false);
    coinText->text = std::to_string(coinAmount + numCoinBoosted);
    Analytics::Design("Coin:GetMore:WatchAds");
    OnBoostCoinCallback.Invoke();
  };
  const auto sweepOn = Bind([this] { StartSweep(); });
  AdsManager::AskForReward(Bind(onSuccess), sweepOn, sweepOn);
}

void CoinRewardInfo::SetItemRewardInfo(const std::vector<GachaItemData>& items) {
  // The three lists run in parallel, one place per slot. Spare slots are hidden, and items beyond
  // the last slot are not shown.
  for (size_t i = 0; i < listItemReward.size(); ++i) {
    listItemReward[i]->SetActive(i < items.size());
    if (i >= items.size()) continue;
    if (items[i].itemMaster) listItemRewardIcon[i]->sprite = items[i].itemMaster->icon;
    listItemRewardNum[i]->text = "x" + std::to_string(items[i].num);
  }
  if (buttonGacha) buttonGacha->SetActive(!items.empty());
}
