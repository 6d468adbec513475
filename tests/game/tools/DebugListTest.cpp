/*
 * Checks that the tools are offered only in debug mode, then runs console commands and looks at
 * what they change in the saved coins, the weeks, the clock and the unlocked items. The debug flag
 * has to be set before the hub is opened again, because the button is looked for there.
 */
#include "engine/app/DebugConsole.h"
#include "engine/core/Log.h"
#include "game/save/GameClock.h"
#include "game/save/PlayerStorage.h"
#include "tests/game/menus/MenuTest.h"

class DebugListTest : public MenuTest {};

TEST_F(DebugListTest, TestersHaveCommandsAndNobodyElseAConsole) {
  GoToHub();
  EXPECT_FALSE(UiFinder::Control("Tools"));
  SaveStore::isDebugMode = true;
  GoToHub();
  Tap("Tools");
  ASSERT_TRUE(IsIn("Tools"));
  Step(60);
  Tap("Console");
  EXPECT_TRUE(IsShown("Debug Set Player Coin"));

  const auto run = [](const char* line) { return DebugConsole::Run(line); };
  EXPECT_TRUE(run("dsc 5000"));
  EXPECT_EQ(SaveStore::GetCoins(), 5000);
  EXPECT_TRUE(run("uw 2"));
  EXPECT_TRUE(Level().IsWeekUnlocked(GameMode::StoryMode, 2));
  EXPECT_FALSE(Level().IsWeekUnlocked(GameMode::StoryMode, 3));
  // The command takes the day first, while ShortDate puts the month first. Text that is no date
  // leaves the clock as it was.
  EXPECT_TRUE(run("dct 24/12/2030 18:30:00"));
  EXPECT_EQ(GameClock::GetNow().ShortDate(), "12/24/2030");
  run("dct tomorrow");
  EXPECT_EQ(GameClock::GetNow().ShortDate(), "12/24/2030");
  EXPECT_TRUE(run("drt"));
  EXPECT_EQ(GameClock::GetNow().Year(), DateTime::Now().Year());
  EXPECT_TRUE(run("duac 4"));
  EXPECT_TRUE(SaveStore::IsCharacterUnlocked("MAP-", "freshice"));
  EXPECT_FALSE(run("dsc many"));
  // The flag is static and would otherwise still be on in later tests.
  SaveStore::isDebugMode = false;
}
