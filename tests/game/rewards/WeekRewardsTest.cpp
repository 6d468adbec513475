// What the weeks of an event give once.

#include "engine/storage/Preferences.h"
#include "game/rewards/events/WeekEventItem.h"
#include "game/save/SaveStore.h"
#include "tests/game/GameTest.h"

using WeekRewardsTest = GameTest;

TEST_F(WeekRewardsTest, AWeekGivesAllOfThemOnce) {
  EventData event;
  event.eventId = "fair";
  event.listEventReward = {{0, EventRewardType::MyCharacter, "fox"},
                           {1, EventRewardType::GirlFriend, "owl"},
                           {1, EventRewardType::ArrowTheme, "flags"}};
  EXPECT_TRUE(ReceiveWeekRewards(event, 1));
  EXPECT_TRUE(SaveStore::IsCharacterUnlocked("GF-", "owl"));
  EXPECT_TRUE(SaveStore::IsCharacterUnlocked("NOTE-", "flags"));
  EXPECT_FALSE(SaveStore::IsCharacterUnlocked("", "fox"));
  EXPECT_EQ(Preferences::GetInt("fair_reward_1"), 1);

  SaveStore::SetCharacterUnlocked("GF-", "owl", 0);
  EXPECT_FALSE(ReceiveWeekRewards(event, 1));
  EXPECT_FALSE(SaveStore::IsCharacterUnlocked("GF-", "owl"));
  EXPECT_FALSE(ReceiveWeekRewards(event, 2));
  EXPECT_FALSE(Preferences::Has("fair_reward_2")) << "there was nothing to give";
}
