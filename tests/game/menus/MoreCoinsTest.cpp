/*
 * Checks the hub's offer of coins for a watched ad, its daily limit, and that a disabled coin
 * system hides the balance.
 */
#include "game/ads/AdsManager.h"
#include "game/basis/GameConfig.h"
#include "tests/game/menus/MenuTest.h"

class MoreCoinsTest : public MenuTest {};

TEST_F(MoreCoinsTest, AnAdEarnsSomeAFewTimesADay) {
  ads->available = {AdKind::Rewarded};
  GoToHub();
  GameConfig::NUM_TIME_GET_MORE_COIN_BY_ADS_PER_DAY = 2;
  const int coins = SaveStore::GetCoins();
  // The ad closed early pays nothing and uses up none of the limit of 2, so the third round still
  // pays and the button then goes.
  for (const bool isSeen : {true, false, true}) {
    Tap("MoreCoins");
    Tap("Yes");
    ads->Close(isSeen);
    Step(60);
  }
  EXPECT_EQ(SaveStore::GetCoins(), coins + 2 * GameConfig::NUM_COIN_GET_MORE_BY_ADS);
  EXPECT_FALSE(UiFinder::Control("MoreCoins"));
  DateTime::SetNow(DateTime::Now() + Duration::Days(1));
  GoToHub();
  EXPECT_TRUE(UiFinder::Control("MoreCoins"));
}

TEST_F(MoreCoinsTest, WhereThereAreNoCoinsNobodyCountsThem) {
  GameConfig::IS_COIN_SYSTEM_ENABLED = 0;
  SaveStore::SetCoins(4321);
  GoToHub();
  EXPECT_FALSE(IsShown("4,321"));
  Tap("FreePlay");
  EXPECT_FALSE(IsShown("4,321"));
}
