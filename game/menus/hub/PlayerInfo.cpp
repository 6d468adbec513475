/*
 * Offers free coins for a watched ad, up to a daily limit. UpdateInfo first lets StartNewDay clear
 * an outdated count and then decides whether the button shows. It runs at the start and again
 * after each reward. The count and the day it belongs to are kept in SaveStore.
 */
#include "engine/scene/SceneObject.h"
#include "engine/services/Analytics.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/basis/TextUtil.h"
#include "game/foundation/overlay/CommonPopup.h"
#include "game/foundation/text/TextTranslator.h"
#include "game/rewards/Grant.h"
#include "game/save/GameClock.h"
#include "game/save/SaveStore.h"

// On the player's coins: a button that earns some more for an ad, a few times a day.
class PlayerInfo : public Component {
 public:
  Ref<SceneObject> getMoreCoinButton;

  void Start() override { UpdateInfo(); }

  void OnAddMoreCoin() {
    const std::string offer =
        Translated("Get free {0} coins more by watch ads. \n Thank you for support us.");
    const auto watch = [self = Ref(this)] {
      // The component may be gone when the ad ends. Earn is static, so the coins are given anyway,
      // and only the redraw needs self.
      AdsManager::AskForReward([self] {
        Earn();
        if (self) self->UpdateInfo();
      });
    };
    CommonPopup::Ask(Translated("Get More Coins"),
                     TextUtil::Fill(offer, {std::to_string(GameConfig::NUM_COIN_GET_MORE_BY_ADS)}), watch);
  }

  FIELDS(getMoreCoinButton)
  ACTIONS(OnAddMoreCoin)

 private:
  static void StartNewDay() {
    const DateTime today = GameClock::GetNow().Date();
    // Whole dates are compared: a count begun on the 5th still stands at 23:00 that day and is
    // cleared from 00:00 on the 6th. A clock set back gives a negative difference and clears
    // nothing.
    if (today - SaveStore::GetLastTimeGetMoreCoin() < Duration::Days(1)) return;
    SaveStore::SetMoreCoinByAdsToday(0);
    SaveStore::SetLastTimeGetMoreCoin(today);
  }

  void UpdateInfo() {
    StartNewDay();
    // With a limit of 3, counts 0 to 2 show the button and 3 hides it.
    getMoreCoinButton->SetActive(GameConfig::GET_MORE_COIN_BY_ADS_ENABLE >= 1 &&
                                 SaveStore::GetMoreCoinByAdsToday() <
                                     GameConfig::NUM_TIME_GET_MORE_COIN_BY_ADS_PER_DAY);
  }

  static void Earn() {
    Grant{.coins = GameConfig::NUM_COIN_GET_MORE_BY_ADS}.Give();
    SaveStore::SetMoreCoinByAdsToday(SaveStore::GetMoreCoinByAdsToday() + 1);
    Analytics::Design("Coin:GetMore:WatchAds");
  }
};

REGISTER(PlayerInfo);
