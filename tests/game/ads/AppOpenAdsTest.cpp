/*
 * Checks when an app open ad greets a returning player: one has to be loaded and fresh, the
 * configured numbers must allow it, and no other ad may be open or just closed. The fixture puts a
 * scripted network behind AdsManager. ComesAfter lets time pass, reports the return with
 * Away(false) and looks whether the network showed one more ad. The last test drives
 * AdsSelfMediation directly and compares the news it passes on.
 */
#include "engine/core/Time.h"
#include "game/ads/AdsManager.h"
#include "game/ads/AdsSelfMediation.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

namespace {

class AppOpenAdsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    auto network = std::make_unique<ScriptedAds>();
    network->available = {AdKind::AppOpen, AdKind::Interstitial};
    // Kept before the move, since AdNetwork owns the network afterwards.
    ads = network.get();
    AdNetwork::Use(std::move(network));
    SceneObject::Make("ads")->Add<AdsManager>()->Init();
    GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS = 0;
    // Two greetings are allowed, so the third return in the first test gets none, however long the
    // wait.
    GameConfig::NUMBER_TIME_SHOW_APP_OPEN_ADS = 2;
    Step(300, 0.1f);
  }
  // Does one cover the screen when the player comes back?
  bool ComesAfter(float seconds) {
    Step(int(seconds * 10 + 0.5f), 0.1f);
    const size_t before = ads->shown.size();
    AppOpenAdsManager::Instance()->Away(false);
    const bool isShown = ads->shown.size() > before;
    // An ad left open would block the next greeting.
    if (isShown) ads->Close();
    Step(2);
    return isShown;
  }

  ScriptedAds* ads;
};

}  // namespace

TEST_F(AppOpenAdsTest, GreetThePlayerNowAndThen) {
  auto& greeting = *AppOpenAdsManager::Instance();
  EXPECT_FALSE(ComesAfter(0)) << "none is loaded";
  bool isLoaded = false;
  greeting.AppOpen_LoadAds([&] { isLoaded = true; });
  Step(2);
  EXPECT_TRUE(isLoaded);

  AdsManager::ins->ShowAdsAndLoading(true, [](bool) {});
  // Twenty seconds would be enough, but the interstitial hasn't been closed.
  EXPECT_FALSE(ComesAfter(20)) << "another ad is on the screen";
  ads->Close();
  Step(2);
  // Counted from the closing of the interstitial: 9 seconds are too few, 10.5 enough.
  EXPECT_FALSE(ComesAfter(9)) << "so soon after another ad";
  EXPECT_TRUE(ComesAfter(1.5f));
  // Four hours in steps of one second make the ad stale, and a new one has to be loaded before the
  // next greeting.
  Step(4 * 3600, 1);
  EXPECT_FALSE(ComesAfter(0)) << "it is stale";
  greeting.AppOpen_LoadAds();
  Step(2);
  EXPECT_TRUE(ComesAfter(0));
  EXPECT_FALSE(ComesAfter(60)) << "that was the last one";
}

TEST_F(AppOpenAdsTest, AreNotForNewcomersNorForWhoHasPaid) {
  auto& greeting = *AppOpenAdsManager::Instance();
  greeting.AppOpen_LoadAds();
  Step(2);
  GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS = 1;
  EXPECT_FALSE(ComesAfter(0));
  // Back to 0, so that the second refusal rests on the purchase alone.
  GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_OPEN_ADS = 0;
  SaveStore::SetAdsRemoved(true);
  EXPECT_FALSE(ComesAfter(0));
}

// Three kinds serve for all of them, and whoever asked for an ad hears of that one.
TEST_F(AppOpenAdsTest, AMediationNetworkStandsInForOthers) {
  auto network = std::make_unique<ScriptedAds>();
  network->available = {AdKind::Interstitial, AdKind::Rewarded};
  ScriptedAds& served = *network;
  AdsSelfMediation mediation(std::move(network));
  std::string news;
  mediation.onNews = [&](AdKind kind, AdNews one, const std::string&) {
    news += NameOf(kind) + " " + NameOf(one) + ", ";
  };
  mediation.Load(AdKind::RewardedInterstitial);
  mediation.Load(AdKind::LandscapeInterstitial);
  Step(2);
  mediation.Show(AdKind::RewardedInterstitial);
  served.Close(true);
  Step(2);
  // The news names the kind that was asked for, while the network underneath has shown a plain
  // Rewarded.
  EXPECT_EQ(news,
            "RewardedInterstitial Loaded, LandscapeInterstitial Loaded, RewardedInterstitial Opened, "
            "RewardedInterstitial Earned, RewardedInterstitial Closed, ");
  EXPECT_EQ(served.shown, std::vector{AdKind::Rewarded});
}
