/*
 * Follows the popup that counts watched ads towards a reward. Asking for an ad brings the popup
 * first, its Go button lets the ad run, and closing the ad moves the count on. It is one long walk
 * in which the saved counts, the clock and seen carry over from step to step, so its parts can't
 * be reordered.
 */
#include "engine/storage/Preferences.h"
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "game/foundation/widgets/NewsPlace.h"
#include "game/rewards/RewardSystem.h"
#include "tests/game/menus/MenuTest.h"

// Two ads earn a reward, twice a day: the player's coins and the popups tell.
class AdAccumulateTest : public MenuTest {
 protected:
  void SetUp() override {
    MenuTest::SetUp();
    ads->available = {AdKind::Interstitial};
    GoHome();
    GameConfig::NUM_AD_ACCUMULATE_PER_REWARD = 2;
    GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY = 2;
  }
  // Asks for an ad between two things. Is there a popup first?
  bool AsksFirst() {
    // Lets 15 seconds go by, so that two requests don't follow each other directly.
    Step(150, 0.1f);
    AdsManager::ins->ShowAdsAndLoading(true, [](bool) {});
    Step(2);
    return IsShown("Thanks for watching");
  }
  void SeeAd() {
    // Waits for an ad beyond those already counted and fails if none comes.
    ASSERT_TRUE(Until([&] { return ads->shown.size() > seen; }));
    seen = ads->shown.size();
    ads->Close();
    Step(2);
  }

  // Ads shown up to the last SeeAd. Were it not kept up to date, an old ad would pass for a new
  // one.
  size_t seen = 0;
};

TEST_F(AdAccumulateTest, AFewAdsEarnAReward) {
  ASSERT_TRUE(AsksFirst());
  EXPECT_TRUE(IsShown("after 2 more"));
  EXPECT_TRUE(IsShown("0/2"));
  EXPECT_TRUE(ads->shown.empty()) << "first the popup";
  Tap("Go");
  SeeAd();
  ASSERT_TRUE(AsksFirst());
  EXPECT_TRUE(IsShown("after 1 more"));
  Tap("Go");
  SeeAd();

  const int coins = SaveStore::GetCoins();
  ASSERT_TRUE(AsksFirst());
  EXPECT_EQ(SaveStore::GetCoins(), coins + 50) << "before anything is seen of it";
  EXPECT_EQ(SaveStore::GetAdAccumulateRewardReceivedCount(), 1) << "and only once";
  Tap("Go");
  EXPECT_TRUE(IsShown("Thanks for watching")) << "not while it is given";
  ASSERT_TRUE(Until([this] { return IsShown("x50"); }));
  Tap("Take");
  Step(20);
  EXPECT_TRUE(IsShown("after 2 more"));
  EXPECT_TRUE(IsShown("tickets")) << "what comes next";
  Tap("Go");
  SeeAd();

  SceneObject::Make("Result")->Add<NewsPlace>();
  RewardSystem::ins()->pendingEntries = {{.feats = {"First"}}, {.feats = {"Second"}}};
  RewardSystem::ins()->ShowRewardReceivedPopup();  // a card that nobody reaches now
  // One ad has been counted since the last reward; setting 2 makes the next reward due without
  // another.
  SaveStore::SetAdAccumulateRewardCount(2);
  ASSERT_TRUE(AsksFirst());
  ASSERT_TRUE(Until([this] { return IsShown("tickets") && UiFinder::Control("Take"); }));
  Step(60);
  EXPECT_EQ(ads->shown.size(), seen) << "no ad lies over it";
  Tap("Take");
  SeeAd();  // the last one of the day closes by itself
  EXPECT_EQ(SaveStore::GetAdAccumulateRewardReceivedCount(), 2);
  EXPECT_FALSE(AsksFirst());
  SeeAd();

  const auto nextDay = [] {
    DateTime::SetNow(DateTime::Now() + Duration::Days(1));
    AdsManager::ins->Away(false);  // yesterday's ads are stale
  };
  nextDay();
  EXPECT_TRUE(AsksFirst());
  EXPECT_TRUE(IsShown("0/2"));
  Tap("Go");
  SeeAd();
  ASSERT_TRUE(AsksFirst());
  Tap("Go");
  SeeAd();
  // Both ads were seen before midnight, but the reward is collected after it and must not lapse.
  nextDay();
  const int before = SaveStore::GetCoins();
  EXPECT_TRUE(AsksFirst());
  EXPECT_EQ(SaveStore::GetCoins(), before + 50) << "it was earned yesterday";
}
