// What the weeks of an event give once.

#include "engine/storage/Preferences.h"
#include "game/rewards/events/WeekEventItem.h"
#include "game/save/SaveStore.h"
#include "tests/game/menus/MenuTest.h"

using WeekRewardsTest = MenuTest;

// Week 1 owns two of the three rewards, so one call has to unlock both, while the fox of week 0
// stays locked.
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

  // Locking the owl by hand shows what decides: the mark fair_reward_1, not whether the character
  // is owned. The second call returns false and leaves the owl locked.
  SaveStore::SetCharacterUnlocked("GF-", "owl", 0);
  EXPECT_FALSE(ReceiveWeekRewards(event, 1));
  EXPECT_FALSE(SaveStore::IsCharacterUnlocked("GF-", "owl"));
  EXPECT_FALSE(ReceiveWeekRewards(event, 2));
  EXPECT_FALSE(Preferences::Has("fair_reward_2")) << "there was nothing to give";
}

TEST_F(WeekRewardsTest, AllAreTakenBeforeTheEventBeginsAnew) {
  Preferences::SetInt("regatta-2026current-week-unlock", 3);
  for (const char* week : {"market", "roofs", "radio"})
    SaveStore::SetEventRewardReceived("regatta-2026", week, 1);
  GoToHub();
  Tap("Event");
  // Each Next takes the reward of one week and stays in the scene; only the fourth tap, with
  // nothing left to take, starts the game. The 40 steps of 0.1 s let four seconds pass between
  // taps.
  for (const char* taken : {"regatta_reward_0", "regatta_reward_1", "regatta_reward_2"}) {
    ASSERT_TRUE(IsIn("EventRegular"));
    Tap("Next");
    EXPECT_EQ(Preferences::GetInt(taken), 1) << taken;
    Step(40, 0.1f);
  }
  Tap("Next");
  EXPECT_TRUE(IsIn("Game"));
}
