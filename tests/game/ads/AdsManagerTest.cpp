/*
 * Drives AdsManager with scripted networks and a stepped clock. Callbacks append words to one
 * string, so an expectation shows which outcome came, in what order, and that no second one
 * followed. Use installs a network, starts a manager and lets the quiet opening pass. AskForReward
 * and AskForBreak empty the string, make the request and return what was said at once; later words
 * need a Step. Tests that call Use again destroy the earlier manager first.
 */
#include "game/ads/AdsManager.h"

#include "engine/scene/Scenes.h"
#include "engine/services/Analytics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiRect.h"
#include "game/ads/AdsUI.h"
#include "game/ads/TestAds.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/widgets/BannerArea.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

namespace {

// Says that it has ads, and can't show them.
class BrokenAds : public ScriptedAds {
 public:
  // The failure arrives after Show has returned. That is why a break still says "shown " at once
  // and the failure shows up after a Step.
  void Show(AdKind kind) override { TellLater(kind, AdNews::FailedToShow, "broken"); }
};

class AdsManagerTest : public GameTest {
 protected:
  template <class Network>
  Network& Use(std::set<AdKind> available) {
    auto network = std::make_unique<Network>();
    network->available = std::move(available);
    // Taken before the pointer is moved away. The object itself stays where it is, so the
    // reference holds as long as AdNetwork keeps the network.
    Network& used = *network;
    AdNetwork::Use(std::move(network));
    ads = SceneObject::Make("ads")->Add<AdsManager>();
    ads->Init();
    // A hundred steps of 0.1 make ten seconds.
    Step(100, 0.1f);  // no ad comes right at the start
    return used;
  }

  std::string AskForReward() {
    outcomes.clear();
    // Appending instead of assigning makes a doubled callback visible, such as "earned failed ".
    ads->ShowRewardedAd([this] { outcomes += "earned "; }, [this] { outcomes += "failed "; },
                        [this] { outcomes += "skipped "; });
    return outcomes;
  }
  std::string AskForBreak(bool isMain) {
    outcomes.clear();
    // "shown " is followed by "closed " once the ad is gone. "none " stands alone, since there is
    // no ad to wait for.
    ads->ShowAdsAndLoading(
        isMain, [this](bool isShown) { outcomes += isShown ? "shown " : "none "; },
        [this] { outcomes += "closed "; });
    return outcomes;
  }

  AdsManager* ads = nullptr;
  std::string outcomes;
};

}  // namespace

TEST_F(AdsManagerTest, ARequestForARewardHasOneOutcome) {
  struct Case {
    std::set<AdKind> available;
    bool watched;
    const char* outcome;
  };
  // An interstitial can stand in for a rewarded ad. It has no end to be watched to, so it earns
  // the reward even when closed with false.
  const Case cases[] = {{{AdKind::Rewarded}, true, "earned "},
                        {{AdKind::Rewarded}, false, "skipped "},
                        {{AdKind::RewardedInterstitial}, true, "earned "},
                        {{AdKind::RewardedInterstitial}, false, "skipped "},
                        {{AdKind::Interstitial}, false, "earned "}};
  for (const Case& c : cases) {
    auto& network = Use<ScriptedAds>(c.available);
    // Nothing may be said while the ad is still open; the outcome belongs to its closing.
    EXPECT_EQ(AskForReward(), "");
    network.Close(c.watched);
    Step(3);
    EXPECT_EQ(outcomes, c.outcome) << NameOf(*c.available.begin()) << c.watched;
    DestroyNow(ads->Object());
  }
}

TEST_F(AdsManagerTest, WhatIsNotShownEarnsNothing) {
  Use<ScriptedAds>({});
  EXPECT_EQ(AskForReward(), "failed ");
  EXPECT_EQ(AskForBreak(true), "none ");
  DestroyNow(ads->Object());
  for (AdKind kind : {AdKind::Rewarded, AdKind::RewardedInterstitial, AdKind::Interstitial}) {
    Use<BrokenAds>({kind});
    // The return value is of no use here, because the failure is told later.
    AskForReward();
    Step(3);
    EXPECT_EQ(outcomes, "failed ") << NameOf(kind);
    DestroyNow(ads->Object());
  }
}

TEST_F(AdsManagerTest, FailuresCountForTheNetworkInUse) {
  // The flag is flipped after the manager has started. The manager has to go on reporting for the
  // network it began with, so the mediated event must be absent in the first round and counted
  // twice in the second. Sent events add up over both rounds, which works because the first adds
  // none.
  const AnalyticsEvent mediated{"design:Ads:OnAdFailedToLoad:rewardBasedVideoMediation"};
  for (const bool isMediated : {false, true}) {
    GameConfig::IS_FORCE_SHOW_ENGINE_ADS = isMediated;
    Use<ScriptedAds>({});
    GameConfig::IS_FORCE_SHOW_ENGINE_ADS = !isMediated;  // fetched by now, for the next start
    AskForReward();
    Step(3);
    EXPECT_EQ(std::ranges::count(Analytics::Sent(), mediated), isMediated ? 2 : 0);
    DestroyNow(ads->Object());
  }
}

TEST_F(AdsManagerTest, ABreakEndsWhateverHappensToItsAd) {
  auto& network = Use<ScriptedAds>({AdKind::Interstitial});
  EXPECT_EQ(AskForBreak(true), "shown ");
  // The ad of the break still covers the screen, so a second request is refused at once and
  // doesn't disturb the first.
  EXPECT_EQ(AskForReward(), "failed ") << "one at a time";
  outcomes.clear();
  network.Close();
  Step(3);
  EXPECT_EQ(outcomes, "closed ");
  DestroyNow(ads->Object());

  Use<BrokenAds>({AdKind::Interstitial});
  // An ad that fails after the break has begun must still end it, or the caller would wait forever
  // for "closed ".
  EXPECT_EQ(AskForBreak(true), "shown ");
  Step(3);
  EXPECT_EQ(outcomes, "shown closed ");
}

TEST_F(AdsManagerTest, AdsKeepTheirDistance) {
  auto& network = Use<ScriptedAds>({AdKind::Interstitial, AdKind::Rewarded});
  // Adding 0.5 rounds to whole steps of a tenth: 1.5 seconds give int(15.5) = 15 steps, where
  // plain truncation could lose one to float error.
  const auto passes = [&](float seconds) { Step(int(seconds * 10 + 0.5f), 0.1f); };
  ASSERT_EQ(AskForBreak(true), "shown ");
  network.Close();
  // Nine seconds after an ad are too few for a main break, 10.5 are enough. For other breaks 29
  // are too few and 30.5 enough.
  passes(9);
  EXPECT_EQ(AskForBreak(true), "none ");
  passes(1.5f);
  ASSERT_EQ(AskForBreak(true), "shown ");
  network.Close();
  passes(29);
  EXPECT_EQ(AskForBreak(false), "none ");
  passes(1.5f);
  ASSERT_EQ(AskForBreak(false), "shown ");
  network.Close();
  // Eleven seconds put the last interstitial out of the way, so the refusal after four more comes
  // from the rewarded ad alone. At 5.5 seconds a break is allowed again.
  passes(11);
  AskForReward();
  network.Close(false);
  passes(4);
  EXPECT_EQ(AskForBreak(true), "none ") << "right after one that the player asked for";
  passes(1.5f);
  EXPECT_EQ(AskForBreak(true), "shown ");
}

TEST_F(AdsManagerTest, WhoPaidSeesOnlyAdsThatEarnSomething) {
  auto& network = Use<ScriptedAds>({AdKind::Interstitial, AdKind::Rewarded, AdKind::Banner});
  EXPECT_TRUE(ads->IsBannerDisplayed());
  // Takes effect at once: the banner goes and breaks stay empty, but an ad that the player asks
  // for still opens and earns.
  ads->RemoveAdsSuccess();
  EXPECT_FALSE(ads->IsBannerDisplayed());
  EXPECT_EQ(AskForBreak(true), "none ");
  EXPECT_EQ(AskForReward(), "");
  network.Close(true);
  Step(3);
  EXPECT_EQ(outcomes, "earned ");
  DestroyNow(ads->Object());

  // Now the purchase is known before the manager starts, which must not keep it from loading an ad
  // with a reward.
  SaveStore::SetAdsRemoved(1);
  Use<ScriptedAds>({AdKind::RewardedInterstitial});
  EXPECT_TRUE(ads->IsRewardedInterstitialAdReady()) << "it revives the player in a song";
}

TEST_F(AdsManagerTest, TheScreenMakesRoomForABanner) {
  SceneObject* canvas = SceneObject::Make("canvas")->Add<Canvas>()->Object();
  UiRect& list = UiRect::Of(*SceneObject::Make("list", canvas));
  list.Fill();
  auto* area = SceneObject::Make("area", canvas)->Add<BannerArea>();
  area->listReposition = {&list};
  Step(2);
  // With no banner the list already stands 10 above the bottom edge.
  EXPECT_EQ(list.Bottom(), 10);
  Use<ScriptedAds>({AdKind::Banner}).bannerSize = {540, 54};
  ads->showBannerView();
  Step(2);
  // A banner 54 high takes 108 units of this canvas, so the list moves up from 10 to 118 and
  // returns when the banner is hidden.
  EXPECT_EQ(list.Bottom(), 10 + 108);
  ads->hideBannerView(true);
  Step(2);
  EXPECT_EQ(list.Bottom(), 10);
}

TEST_F(AdsManagerTest, APlainPageStandsInForAds) {
  AdNetwork::Use(std::make_unique<TestAds>());
  ads = SceneObject::Make("ads")->Add<AdsManager>();
  ads->Init();
  Step(2);
  for (const char* expected : {"earned ", "skipped "}) {
    AskForReward();
    // After two seconds the page is still open and silent. Left alone it closes within four more
    // and earns the reward; closed by hand it counts as skipped.
    Step(20, 0.1f);
    auto* page = Scenes::FindFirst<TestAdPage>();
    ASSERT_TRUE(page);
    EXPECT_EQ(outcomes, "");
    // The std::string makes this a comparison of text; two char pointers would be compared by
    // address.
    if (expected == std::string("skipped ")) page->Close();
    Step(40, 0.1f);
    EXPECT_EQ(outcomes, expected);
    EXPECT_FALSE(Scenes::FindFirst<TestAdPage>());
  }
}

TEST_F(AdsManagerTest, ASceneHearsHowItWent) {
  auto* scene = SceneObject::Make("scene")->Add<AdsUI>();
  // The word is captured by value because the handler outlives this call.
  const auto tell = [&](Event<>& event, const char* word) { event.Add([this, word] { outcomes += word; }); };
  tell(scene->onShowAds, "shown ");
  tell(scene->onCloseAds, "closed ");
  tell(scene->onRewardAds, "earned ");
  tell(scene->onFailedAds, "failed ");
  tell(scene->onSkipAds, "skipped ");
  // There is no manager yet, and the scene must still hear "failed ".
  scene->ShowAds(true);  // without any ads at all
  auto& network = Use<ScriptedAds>({AdKind::Interstitial, AdKind::Rewarded});
  scene->ShowAds(true);
  network.Close();
  Step(3);
  scene->ShowAds(true);  // so soon
  // Rewarded ads open although an interstitial has just been closed, since the distance between
  // ads holds back breaks and not requests by the player.
  for (const bool isSeen : {true, false}) {
    scene->ShowRewardAds();
    network.Close(isSeen);
    Step(3);
  }
  EXPECT_EQ(outcomes, "failed shown closed failed earned skipped ");
}
